using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>All that the player is offered for a while. A press leads to its poster.</summary>
internal sealed class OffersSection() : ShopSection(ShopPlace.Offers, "Shop|Offers", "icon/star")
{
    public override IEnumerable<Product> GetProducts()
        => from offer in OffersManager.all
           let product = offer.next!.product
           select new Product(product.content!, product.price!, _ => OffersManager.Show(offer))
           {
               oldPrice = offer.hasChoice ? [] : product.oldPrice ?? [],
               face = ProductFace.Of<OfferPictureComponent>(picture => picture.SetInfo(offer)),
               note = text => OfferInfo.Find(offer)!.WriteTitle(text, offer),
               isNew = !offer.data.activated,
           };
}
