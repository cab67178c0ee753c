using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// The pass of the next season, which is sold in the last days of the current one, alone or with its first levels. It is cheaper for players who have
/// reached the last level of the current season.
/// </summary>
internal sealed class NextPassShelf() : Shelf(450)
{
    public override FeatureId? feature => FeatureId.Season;

    public override IEnumerable<Product> GetProducts(CallContext context)
    {
        var (person, store, days) = (context.person, context.economy.shop.store, context.economy.seasonPass.seasonDays);
        if (person.today.number < Calendar.GetFirstDay(person.season.id + 1, days) - store.nextPassDays) yield break;
        var isAtEnd = RewardRoad.OfSeason(context).CountReached() >= context.economy.seasonPass.levels.Length;
        yield return Sell(start, 0, store.pass, store.nextPassAtEnd);
        yield return Sell(start + 1, store.levelsWithPass, store.passWithLevels, store.nextPassWithLevelsAtEnd);

        Product Sell(int id, int levels, Price usual, Price atEnd)
        {
            var pass = Product.Of(id, isAtEnd ? atEnd : usual, [new Pass { levels = levels, isNext = true }]);
            return pass.WithGift() with { levels = levels, oldPrice = isAtEnd ? usual : null };
        }
    }
}
