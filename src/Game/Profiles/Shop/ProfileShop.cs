using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Today's products in the shop.</summary>
public sealed class ProfileShop : ProfileSection<FairDataTO>
{
    protected override IEnumerable<double> times
        => (data.products ?? []).SelectMany(product => new double[] { product.endSeconds, product.waitSeconds }).Append(data.validSec).Distinct();

    public IEnumerable<ProductTO> GetProducts(MarketSection section) => (data.products ?? []).Where(product => product.place == section);

    /// <summary>Returns the product whose first item has this type and id, in a section of the shop; null if there is none.</summary>
    public ProductTO? Find(MarketSection section, GiftType type, int id)
        => GetProducts(section).FirstOrDefault(product
            => product.content is [{ } thing, ..] && thing.type == (int)type && GiftKinds.Get(thing).GetId(thing) == id);

    /// <summary>Returns the merchant's product with exactly this content; null if the merchant doesn't sell it now.</summary>
    public ProductTO? FindBargain(CargoTO thing)
        => GetProducts(MarketSection.Merchant)
            .FirstOrDefault(product => !product.isSold && product.content is [{ } other] && GiftKinds.AreSame(thing, other));

    /// <summary>Returns the product with this id; null if the shop doesn't have it.</summary>
    public ProductTO? Find(long id) => Array.Find(data.products ?? [], product => product.id == id);

    /// <summary>Returns the price for exactly this amount of gold; empty if the shop doesn't sell exact amounts.</summary>
    public CostTO[] GetGoldPrice(int gold)
        => new CostResources(gold: 0, MissingGoldPrice.GetGems(gold, [data.gemsPerGold, .. data.gemsPerMuchGold ?? []])).ToCostArray();

    /// <summary>Returns the price to skip a waiting time of this length.</summary>
    public CostTO[] GetWaitPrice(double secondsLeft)
        => new CostResources(gold: 0, WaitPrice.GetGems(secondsLeft, data.hoursPerGem)).ToCostArray();

    /// <summary>Returns the seconds until the last temporary product of a section is gone; 0 if there are none.</summary>
    public long GetSeconds(MarketSection section) => GetSeconds(GetProducts(section).Select(product => product.endSeconds).DefaultIfEmpty().Max());

    /// <summary>Returns the seconds until a product becomes free of charge; 0 if it already is, or never will be.</summary>
    public long GetWait(long product) => GetSeconds(Find(product)?.waitSeconds ?? 0);
}
