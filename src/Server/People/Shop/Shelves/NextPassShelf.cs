using Server.Economy;

namespace Server.People;

/// <summary>
/// The pass of the next season, in the last days of this one, alone and with its first levels. Whoever has come to the end of the road gets it for
/// less.
/// </summary>
internal sealed class NextPassShelf() : Shelf(450)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
    {
        var (person, store, days) = (turn.person, turn.economy.shop.store, turn.economy.seasonPass.seasonDays);
        if (person.today.number < Calendar.GetFirstDay(person.season.id + 1, days) - store.nextPassDays) yield break;
        var isAtEnd = StepRoad.OfSeason(turn).CountReached() >= turn.economy.seasonPass.levels.Length;
        yield return Sell(start, 0, store.pass, store.nextPassAtEnd);
        yield return Sell(start + 1, store.levelsWithPass, store.passWithLevels, store.nextPassWithLevelsAtEnd);

        Product Sell(int id, int levels, Price usual, Price atEnd) => new(id, isAtEnd ? atEnd : usual, loot => Deliver(loot, levels))
        {
            reward = [new Pass { levels = levels }], levels = levels, oldPrice = isAtEnd ? usual : null, isSold = person.season.hasNextPass,
        };
    }

    private static void Deliver(Loot loot, int levels)
    {
        var season = loot.turn.person.season;
        (season.hasNextPass, season.nextLevels) = (true, levels);
        loot.Tell(new Pass { levels = levels }.Show());
        loot.turn.AddPassGift(loot);
    }
}
