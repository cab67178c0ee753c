using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Films;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>All that the player is offered for a while. A press leads to its poster.</summary>
internal sealed class OffersSection() : ShopSection(ShopPlace.Offers, "Shop|Offers", "icon/star")
{
    private const float Width = 250, Height = 190, LowWidth = 190, LowHeight = 110;

    public override IEnumerable<Product> GetProducts()
        => from offer in OffersManager.all
           let product = offer.next!.product
           select new Product(product.content!, product.price!, _ => OffersManager.Show(offer))
           {
               oldPrice = offer.hasChoice ? [] : product.oldPrice ?? [],
               face = ProductFace.Of<StillComponent>(still => Hang(still, offer)),
               note = text => OfferInfo.Find(offer)!.WriteTitle(text, offer),
               isNew = !offer.data.activated,
           };

    private static void Hang(StillComponent still, ProfileOffer offer)
    {
        if (WindowSystem.isLow) still.Size(LowWidth, LowHeight);
        else still.Size(Width, Height);
        OfferInfo.Find(offer)!.Show(still, offer);
    }
}
