using Stage.Windows;
using VL2.Database;
using VL2.Features;
using VL2.Films;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.OffersTO;

namespace VL2.Shop;

/// <summary>Manages the player's offers. The server decides whether an offer may open by itself.</summary>
public sealed class OffersManager()
    : PopupManager<OffersManager>(PopupQueue.Urgency.News, CallbackEventType.OffersChanged, CallbackEventType.StatisticChanged)
{
    /// <summary>The triggers of offers that may open by themselves in the main menu.</summary>
    private const OfferTriggerMask Home = OfferTriggerMask.Login | OfferTriggerMask.MatchVictory;

    private bool hasLost;

    /// <summary>All offers that can be bought, the most important first.</summary>
    public static ProfileOffer[] all => Array.FindAll(SocialUtils.player.offers.GetOpenItems(), CanShowOffer);

    /// <summary>
    /// The offers that the player sees outside the market. For new players, these are only the free ones, and only after their first visit there.
    /// </summary>
    public static ProfileOffer[] announced
        => !FeaturesManager.IsAvailable(FeatureId.Shop) ? []
            : SocialUtils.player.knowsOffers ? all
            : FeaturesManager.IsNew(FeatureId.Shop) ? []
            : Array.FindAll(all, offer => !IsSold(offer));

    /// <summary>Whether an offer may open by itself now. For new players, offers wait in the market.</summary>
    protected override bool hasNews => profile.knowsOffers && FindNext(Home) != null;

    public static bool CanShowOffer(ProfileOffer offer) => FindItems(offer).Length > 0 && OfferInfo.Find(offer) != null;

    /// <summary>Whether the next step of an offer has a price.</summary>
    public static bool IsSold(ProfileOffer offer) => offer.next!.product.price is { Length: > 0 };

    /// <summary>Returns the items of an offer that the player can buy and use now; empty if there are too few to choose from.</summary>
    public static ProfileOfferItem[] FindItems(ProfileOffer offer)
    {
        if (offer.next == null) return [];
        ProfileOfferItem[] items = offer.hasChoice ? [.. offer.items.OfType<ProfileOfferItem>()] : [offer.next];
        var useful = Array.FindAll(items, item => !GameResourcesManager.AreTooEarly(item.product.content!));
        return useful.Length >= int.Min(items.Length, offer.data.maxIndexesBuyCount) ? useful : [];
    }

    public static HeroInfo? GetHero(ProfileOffer offer) => HeroesManager.GetInfo(offer.data.heroId);

    /// <summary>Shows an offer. If the offer has a film that the player hasn't seen, the film comes first.</summary>
    /// <param name="place">Where the offer was opened from, for the server's statistics.</param>
    public static void Show(ProfileOffer offer, string place) => FilmPlayer.ShowNew(HomeScreen.current!.pictures, OfferInfo.Find(offer)!.movieOnStart,
        () => WindowSystem.Show<OffersListScreen>(screen => screen.OnParametersPass(offer, place)));

    /// <summary>After a purchase, shows another offer that the player hasn't seen yet and can afford. Declined offers aren't repeated.</summary>
    public static void ShowUnseen()
    {
        if (WindowSystem.IsOpen<ResourceFinderScreen>()) return; // the player bought the offer only to afford something else
        if (Array.Find(announced, offer => !offer.data.activated && CanPay(offer)) is { } next) Show(next, "purchase");
    }

    public static void SetLastBattleWinState(bool hasWon) => instance.hasLost = !hasWon;

    /// <summary>Shows an offer that may open by itself, except after a battle that the player hasn't won.</summary>
    /// <param name="mask">The triggers of the offers to consider.</param>
    /// <returns>Whether an offer was shown.</returns>
    public static bool TryToShowOrActivateNextOffer(OfferTriggerMask mask)
    {
        if (instance.hasLost || OfflineManager.IsOfflineMode() || FindNext(mask) is not { } offer) return false;
        Show(offer, "auto");
        return true;
    }

    protected override void ShowNews() => TryToShowOrActivateNextOffer(Home);

    /// <summary>Finds an offer that may open by itself. Offers that the player can't afford are skipped.</summary>
    private static ProfileOffer? FindNext(OfferTriggerMask mask)
        => Array.Find(announced, offer => offer.view.showAuto && ((OfferTriggerMask)offer.data.triggerMask & mask) != 0 && CanPay(offer));

    private static bool CanPay(ProfileOffer offer) => SocialUtils.player.CanSpend(offer.next!.product.price!);
}
