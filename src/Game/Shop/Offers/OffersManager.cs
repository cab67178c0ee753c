using Stage.Windows;
using VL2.Database;
using VL2.Films;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using static VL2.ServerApi.OffersTO;

namespace VL2.Shop;

/// <summary>
/// Knows what the player is offered. The server says when one may open by itself: not often, and not to newcomers. Whoever has just lost a battle is
/// left alone.
/// </summary>
public sealed class OffersManager()
    : PopupManager<OffersManager>(PopupQueue.Urgency.News, CallbackEventType.OffersChanged, CallbackEventType.StatisticChanged)
{
    /// <summary>What has just happened when the player comes home.</summary>
    private const OfferTriggerMask Home = OfferTriggerMask.Login | OfferTriggerMask.MatchVictory;

    private bool hasLost;

    /// <summary>All offers that can be bought, the most important first.</summary>
    public static ProfileOffer[] all => Array.FindAll(SocialUtils.player.offers.GetOpenItems(), CanShowOffer);

    protected override bool hasNews => FindNext(Home) != null;

    public static bool CanShowOffer(ProfileOffer offer) => FindItems(offer).Length > 0 && OfferInfo.Find(offer) != null;

    /// <summary>
    /// What can be bought of an offer now: several things if the player chooses among them. An offer waits as long as too little of it is of use.
    /// </summary>
    public static ProfileOfferItem[] FindItems(ProfileOffer offer)
    {
        if (offer.next == null) return [];
        ProfileOfferItem[] items = offer.hasChoice ? [.. offer.items.OfType<ProfileOfferItem>()] : [offer.next];
        var useful = Array.FindAll(items, item => !GameResourcesManager.AreTooEarly(item.product.content!));
        return useful.Length >= int.Min(items.Length, offer.data.maxIndexesBuyCount) ? useful : [];
    }

    public static HeroInfo? GetHero(ProfileOffer offer) => HeroesManager.GetInfo(offer.data.heroId);

    /// <summary>Shows an offer, after its film if the player hasn't seen that yet.</summary>
    /// <param name="place">From where the player has come to it, for owners of servers who want to know what works.</param>
    public static void Show(ProfileOffer offer, string place) => Cinema.ShowNew(HomeScreen.current!.pictures, OfferInfo.Find(offer)!.movieOnStart,
        () => WindowSystem.Show<OffersListScreen>(screen => screen.OnParametersPass(offer, place)));

    /// <summary>
    /// Shows what follows after a purchase: an offer that the player hasn't seen yet, and can pay. Whoever has said no to one isn't asked again.
    /// </summary>
    public static void ShowUnseen()
    {
        if (Array.Find(all, offer => !offer.data.activated && CanPay(offer)) is { } next) Show(next, "purchase");
    }

    public static void SetLastBattleWinState(bool hasWon) => instance.hasLost = !hasWon;

    /// <summary>Shows an offer that the player hasn't seen yet, if they may be disturbed.</summary>
    /// <param name="mask">What has just happened.</param>
    /// <returns>Whether there was one.</returns>
    public static bool TryToShowOrActivateNextOffer(OfferTriggerMask mask)
    {
        if (instance.hasLost || OfflineManager.IsOfflineMode() || FindNext(mask) is not { } offer) return false;
        Show(offer, "auto");
        return true;
    }

    protected override void ShowNews() => TryToShowOrActivateNextOffer(Home);

    /// <summary>Finds what may open by itself. Nobody is disturbed by something that they can't pay.</summary>
    private static ProfileOffer? FindNext(OfferTriggerMask mask)
        => Array.Find(all, offer => offer.view.showAuto && ((OfferTriggerMask)offer.data.triggerMask & mask) != 0 && CanPay(offer));

    private static bool CanPay(ProfileOffer offer) => SocialUtils.player.CanSpend(offer.next!.product.price!);
}
