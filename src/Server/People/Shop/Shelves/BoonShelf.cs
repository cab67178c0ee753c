using VL2.ServerApi;

namespace Server.People;

/// <summary>Products that bring something on several days: premium, and a mine.</summary>
internal sealed class BoonShelf() : Shelf(Start, MarketSection.Premium)
{
    /// <summary>The ids of the products on this shelf.</summary>
    public const int Premium = Start, FreePremium = Start + 1, Mine = Start + 2, LongPremium = Start + 3;

    private const int Start = 600;

    public override FeatureId? feature => null; // the quests and the pages of running boons lead here, too

    public override IEnumerable<Product> GetProducts(CallContext context)
    {
        var (shop, person) = (context.economy.shop, context.person);
        yield return Product.Of(Premium, shop.premium.price, [new PremiumDays { count = shop.premium.days }]);
        yield return Product.Of(FreePremium, [], [new PremiumDays { count = shop.premium.freeDays }]) with
        {
            isUnavailable = person.premium.since > 0,
        };
        yield return new Product(Mine, shop.mine.price, Open) { isUnavailable = !person.mine.IsEmpty() };
        if (shop.premium.longDays > 0 && shop.premium.longPrice.Any()) // not sold without a price
            yield return Product.Of(LongPremium, shop.premium.longPrice, [new PremiumDays { count = shop.premium.longDays }]) with
            {
                oldPrice = UsualPrice.OfPack(shop.premium.price.CountOf<Gems>() * shop.premium.longDays / shop.premium.days, shop.premium.longPrice),
            };
    }

    private static void Open(RewardGrant grant)
    {
        var (person, rules) = (grant.context.person, grant.context.economy.shop.mine);
        person.mine = new Mine();
        person.mine.Extend(person.activeDays, rules.days);
        grant.Add(rules.now);
        person.mine.Note(grant.ToRecord().slots!);
    }
}
