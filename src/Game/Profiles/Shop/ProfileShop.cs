using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>What the market has today.</summary>
public sealed class ProfileShop : ProfileSection<FairDataTO>
{
    protected override IEnumerable<double> times
        => (data.products ?? []).SelectMany(product => new double[] { product.endSeconds, product.waitSeconds }).Append(data.validSec).Distinct();

    public IEnumerable<ProductTO> GetProducts(ShopPlace place) => (data.products ?? []).Where(product => product.place == place);

    /// <summary>The product that brings one certain thing at a place of the market; null if nothing does.</summary>
    public ProductTO? Find(ShopPlace place, GiftType type, int id)
        => GetProducts(place).FirstOrDefault(product
            => product.content is [{ } thing, ..] && thing.type == (int)type && GiftTable.Get(thing).GetId(thing) == id);

    /// <summary>The thing on the merchant's cart, where it costs less; null if he isn't there, or has none left.</summary>
    public ProductTO? FindBargain(CargoTO thing)
        => GetProducts(ShopPlace.Merchant)
            .FirstOrDefault(product => !product.isSold && product.content is [{ } other] && GiftTable.AreSame(thing, other));

    /// <summary>The product with that number; null if it isn't sold.</summary>
    public ProductTO? Find(long id) => Array.Find(data.products ?? [], product => product.id == id);

    /// <summary>The price for exactly so much gold; empty if nobody sells it.</summary>
    public CostTO[] GetGoldPrice(int gold)
        => new CostResources(gold: 0, ExactGold.GetGems(gold, [data.gemsPerGold, .. data.gemsPerMuchGold ?? []])).ToCostArray();

    /// <summary>The price for what would come by itself after so many seconds.</summary>
    public CostTO[] GetWaitPrice(double secondsLeft)
        => new CostResources(gold: 0, WaitPrice.GetGems(secondsLeft, data.hoursPerGem)).ToCostArray();

    /// <summary>Seconds until other things lie at a place; 0 if they stay.</summary>
    public long GetSeconds(ShopPlace place) => GetSeconds(GetProducts(place).Select(product => product.endSeconds).DefaultIfEmpty().Max());

    /// <summary>Seconds until a product is free that comes again; 0 as soon as it is there.</summary>
    public long GetWait(long product) => GetSeconds(Find(product)?.waitSeconds ?? 0);
}
