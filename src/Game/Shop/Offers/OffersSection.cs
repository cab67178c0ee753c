using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Films;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>The player's offers. A press on one opens its window.</summary>
internal sealed class OffersSection() : ShopSection(MarketSection.Offers, "Shop|Offers", "icon/parcel")
{
    protected override IEnumerable<Product> FindProducts()
        => from offer in OffersManager.all
           let product = offer.next!.product
           select new Product(product.content!, product.price!, _ => OffersManager.Show(offer, "shop"))
           {
               oldPrice = offer.hasChoice ? [] : product.oldPrice ?? [],
               bonus = Product.FindBonus(product),
               display = ProductDisplay.Of<OfferPictureComponent>(picture => picture.SetInfo(offer)),
               note = text => text.SetText(() => OfferInfo.Find(offer)!.GetTitle(offer)),
               isNew = SocialUtils.player.knowsOffers && !offer.data.activated,
           };
}

/// <summary>The picture of an offer. A press opens the offer's window, as does the button below the picture.</summary>
internal sealed class OfferPictureComponent : ButtonComponent
{
    private const float Width = 250, Height = 190, LowWidth = 190, LowHeight = 110;

    private readonly StillComponent still = new();
    private readonly CountdownComponent time = new() { role = TextRole.Badge };

    public OfferPictureComponent()
    {
        kind = ButtonKind.Bare;
        layout = StackLayout.instance;
        padding = 0;
        skipsNavigation = true;
        Add(still.Align(Align.Center, Align.End));
        Add(time.Align(Align.Center, Align.End).Margin((0, 0, 0, Theme.smallGap)));
    }

    public override string? description => null;

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        painter.DrawShadow(new Vector2(size.x / 2, size.y), still.size.x);
    }

    public void SetInfo(ProfileOffer offer)
    {
        if (WindowSystem.isScreenLow) still.Size(LowWidth, LowHeight);
        else still.Size(Width, Height);
        OfferInfo.Find(offer)!.Show(still, offer);
        time.SetTime(() => SocialUtils.player.offers.GetSeconds(offer));
        time.active = SocialUtils.player.knowsOffers;
        SetCallback(() => OffersManager.Show(offer, "shop"));
    }
}
