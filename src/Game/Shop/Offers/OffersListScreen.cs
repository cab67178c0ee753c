using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Shop;

/// <summary>
/// An offer: its poster, why it is worth it, and an easy way out. After a purchase the next step of the same offer follows, if there is one.
/// </summary>
public sealed partial class OffersListScreen : Container
{
    private ProfileOffer offer = null!;
    private bool isBuying;

    public void OnParametersPass(ProfileOffer offer) => this.offer = offer;

    public override void OnInit()
    {
        base.OnInit();
        no.SetCallback(() => Hide());
        buy.SetCallback(Buy);
        content.Chosen += ShowPrice;
        ShowPoster();
        this.Follow(Refresh, CallbackEventType.OffersChanged);
        AnalyticsManager.SendEvent("offer_show", ("id", $"{offer.data.clientId}"));
        if (!offer.data.activated) NetworkManager.OfferActivate(offer.data.id); // what comes of it is told with the profile
    }

    private void ShowPoster()
    {
        var info = OfferInfo.Find(offer)!;
        poster.SetShot(HomeScreen.current!.pictures, info.GetPoster(offer));
        info.WriteTitle(title, offer);
        text.SetText(info.description);
    }

    /// <summary>While something is bought, it still flies from here.</summary>
    private void Refresh()
    {
        if (isBuying) return;
        if (Array.Find(OffersManager.all, other => other.data.id == offer.data.id) is not { } current)
        {
            Hide();
            return;
        }
        offer = current;
        time.SetTime(() => offer.data.sec < 0 ? -1 : SocialUtils.player.offers.GetSeconds(offer), "Shop|TimeLeft");
        content.SetInfo(offer);
        steps.SetInfo(offer);
        steps.active &= !WindowSystem.isLow; // the next one is there anyway
        ShowPrice();
    }

    private void ShowPrice()
    {
        var item = content.chosen ?? offer.next!;
        buy.SetInfo(item.product.price!, content.chosen?.product.oldPrice); // each choice saves something else
        buy.goods = item.product.content;
        buy.SetText(item.offer.isFree ? "Reveal|Take" : default);
        buy.SetEnabledState(content.chosen != null);
    }

    private void Buy()
    {
        isBuying = true;
        PurchasesManager.Buy(buy, content.chosen!.product.id, _ =>
        {
            isBuying = false;
            if (!IsDestroyed) Refresh();
        });
    }
}
