using Stage.Windows;
using VL2.Films;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;
using static VL2.UI.Popups.RequestPopupScreen;

namespace VL2.Shop;

/// <summary>An offer with its poster, contents and price, and a button to decline.</summary>
public sealed partial class OffersListScreen : Container
{
    private ProfileOffer offer = null!;
    private string place = "";
    private bool isBuying;

    /// <summary>The current state of the offer; null if it is over.</summary>
    private ProfileOffer? current => Array.Find(OffersManager.all, other => other.data.id == offer.data.id);

    /// <summary>The offers through which the player can leaf here.</summary>
    private ProfileOffer[] listed => place == "shop" ? OffersManager.all : OffersManager.announced;

    /// <param name="place">Where the offer was opened from, for the server's statistics.</param>
    public void OnParametersPass(ProfileOffer offer, string place) => (this.offer, this.place) = (offer, place);

    public override void OnInit()
    {
        base.OnInit();
        no.SetCallback(() => Hide());
        buy.SetCallback(Buy);
        others.SetCallback(ShowNext);
        content.Chosen += ShowPrice;
        ShowPoster();
        this.Follow(Refresh, CallbackEventType.OffersChanged);
        AnalyticsManager.SendEvent("offer_show", ("id", $"{offer.data.clientId}"), ("place", place));
        if (!offer.data.activated) NetworkManager.OfferActivate(offer.data.id); // no callback, because the updated offer arrives with the profile
    }

    /// <summary>Shows the next offer. The last offer is followed by the first.</summary>
    private void ShowNext()
    {
        Hide();
        var all = listed;
        if (all.Length == 0) return; // all offers have ended in the meantime
        var next = all[(Array.FindIndex(all, other => other.data.id == offer.data.id) + 1) % all.Length];
        OffersManager.Show(next, place);
    }

    private void ShowPoster()
    {
        var info = OfferInfo.Find(offer)!;
        poster.SetShot(HomeScreen.current!.pictures, info.GetPoster(offer));
        title.SetText(() => info.GetTitle(offer));
        text.SetText(info.description);
        again.active = info.movieOnStart != null;
        again.SetCallback(() => FilmPlayer.Show(HomeScreen.current!.pictures, info.movieOnStart!));
    }

    /// <summary>
    /// Updates the window, or closes it if the offer is over. Does nothing during a purchase, because the bought things still have to fly from the
    /// window.
    /// </summary>
    private void Refresh()
    {
        if (isBuying) return;
        if (current is not { } known)
        {
            Hide();
            return;
        }
        offer = known;
        once.active = offer.isOnce;
        closing.ask = offer.isOnce ? ConfirmClose : null;
        time.SetTime(() => SocialUtils.player.offers.GetSeconds(offer), "Shop|TimeLeft");
        content.SetInfo(offer);
        steps.SetInfo(offer);
        steps.active &= !WindowSystem.isScreenLow; // a low window has room only for the next step
        others.active = listed.Length > 1;
        ShowPrice();
    }

    /// <summary>Asks for confirmation after a press on the back key or outside the window, because it may have been a mistake.</summary>
    private void ConfirmClose() => WindowSystem.Show<RequestPopupScreen>(popup => popup.OnParametersPass(
        Buttons.Button1 | Buttons.Button2, "Offer|OnceTitle", "Offer|OnceText", "Offer|No", "Offer|LookAgain", answer =>
        {
            if (answer != Buttons.Button2) Hide();
        }))?.opensByItself = true; // a double click must not answer the question before the player has read it

    private void ShowPrice()
    {
        var (item, chosen) = (offer.next!, content.chosen);
        buy.SetInfo((chosen.FirstOrDefault() ?? item).product.price!, FindOldPrice(chosen)); // the discount depends on the selection
        buy.goods = [.. (chosen.Length > 0 ? chosen : [item]).SelectMany(choice => choice.product.content!)];
        var more = Product.FindBonus(item.product);
        bonus.active = bonusName.active = more != null;
        if (more != null)
        {
            bonus.SetInfo(more);
            bonusName.SetText(() => $"+ {GameResourcesManager.Get(more).GetTitle()}");
        }
        if (content.missing > 0) buy.SetText("Offer|Missing", content.missing);
        else buy.SetText(item.offer.isFree ? "Reveal|Take" : default);
        buy.SetEnabledState(chosen.Length > 0);
    }

    /// <summary>The usual price of the selected items; empty if one of them has no usual price.</summary>
    private static CostTO[] FindOldPrice(ProfileOfferItem[] chosen)
        => chosen.Length == 1 ? chosen[0].product.oldPrice ?? []
            : !Array.TrueForAll(chosen, item => item.product.oldPrice is [_, ..]) ? []
            : new CostResources(chosen.SelectMany(item => item.product.oldPrice!).Select(part => part.currency)).ToCostArray();

    private void Buy()
    {
        isBuying = true;
        var products = content.chosen.Select(item => item.product).ToArray();
        PurchasesManager.Buy(buy, products[0].id, hasWorked =>
        {
            isBuying = false;
            var isOver = !IsDestroyed && current == null;
            if (!IsDestroyed) Refresh();
            if (!hasWorked) return;
            if (FindFeast(products) is > 0 and var number) HomeScreen.current?.OpenEvent(number);
            else if (isOver && products[0].price is [_, ..]) OffersManager.ShowUnseen(); // no other offer follows a free one
        }, others: [.. products.Skip(1).Select(product => product.id)]);
    }

    /// <summary>The id of the event whose points were bought; 0 if no points were bought.</summary>
    private static int FindFeast(ProductTO[] products)
        => products.SelectMany(product => product.content!).Where(thing => thing.type == (int)GiftType.ChallengePoint)
            .Select(CraftManager.GetGiftId).FirstOrDefault();
}
