using VL2.ServerApi;

namespace Server.People;

/// <summary>The pass of the season, alone or together with levels or premium, and single levels.</summary>
internal sealed class SeasonPassShelf() : Shelf(400, MarketSection.Passes)
{
    public override FeatureId? feature => FeatureId.Season;

    public override IEnumerable<Product> GetProducts(CallContext context)
    {
        var (store, premium) = (context.economy.shop.store, context.economy.shop.premium);
        var levelsLeft = context.economy.seasonPass.levels.Length - RewardRoad.OfSeason(context).CountReached();
        var freeDays = context.person.premium.since > 0 ? 0 : premium.freeDays; // only for players who have never had premium
        yield return Product.Of(start, store.pass, [new Pass()]).WithGift();
        yield return Product.Of(start + 1, store.passWithLevels, [new Pass { levels = store.levelsWithPass }]).WithGift() with
        {
            isUnavailable = levelsLeft < store.levelsWithPass,
            levels = store.levelsWithPass,
        };
        yield return Product.Of(start + 2, store.passLevel, [new PassPoints { count = context.economy.seasonPass.levelPoints }]) with
        {
            isUnavailable = levelsLeft < 1,
            levels = 1,
        };
        yield return Product.Of(start + 3, store.passWithPremium, [new Pass(), new PremiumDays { count = premium.days + freeDays }]).WithGift() with
        {
            oldPrice = [new Gems { count = store.pass.CountOf<Gems>() + premium.price.CountOf<Gems>() }],
        };
    }
}
