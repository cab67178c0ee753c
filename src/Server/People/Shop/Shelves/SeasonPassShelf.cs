using VL2.ServerApi;

namespace Server.People;

/// <summary>The pass of the season, alone or together with levels or premium, and single levels.</summary>
internal sealed class SeasonPassShelf() : Shelf(400, ShopPlace.Passes)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
    {
        var (store, premium) = (turn.economy.shop.store, turn.economy.shop.premium);
        var levelsLeft = turn.economy.seasonPass.levels.Length - StepRoad.OfSeason(turn).CountReached();
        var freeDays = turn.person.premium.since > 0 ? 0 : premium.freeDays; // only for players who have never had premium
        yield return Product.Of(start, store.pass, [new Pass()]).WithGift();
        yield return Product.Of(start + 1, store.passWithLevels, [new Pass { levels = store.levelsWithPass }]).WithGift() with
        {
            isGone = levelsLeft < store.levelsWithPass,
            levels = store.levelsWithPass,
        };
        yield return Product.Of(start + 2, store.passLevel, [new PassPoints { count = turn.economy.seasonPass.levelPoints }]) with
        {
            isGone = levelsLeft < 1,
            levels = 1,
        };
        yield return Product.Of(start + 3, store.passWithPremium, [new Pass(), new PremiumDays { count = premium.days + freeDays }]).WithGift() with
        {
            oldPrice = [new Gems { count = store.pass.CountOf<Gems>() + premium.price.CountOf<Gems>() }],
        };
    }
}
