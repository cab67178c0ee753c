using VL2.ServerApi;

namespace VL2.Shop.Boons;

/// <summary>The helpers who work for the player for some days. A press leads to what they do and what they want.</summary>
internal sealed class BoonSection() : ShopSection(ShopPlace.Premium, "Shop|Helpers", "icon/hammer")
{
    public static readonly Boon[] boons = [new PremiumBoon(), new MineBoon()];

    public override IEnumerable<Product> GetProducts()
        => from boon in boons
           where boon.isRunning || boon.take != null || boon.price != null
           select new Product([], boon.price ?? [], _ => BoonScreen.Open(boon))
           {
               face = ProductFace.Of<StandingFigureComponent>(figure => figure.picture = boon.figure),
               note = text => text.SetText(boon.title),
               way = boon.price == null && boon.take == null ? "Finder|Look" : default, // they are at work already
           };
}
