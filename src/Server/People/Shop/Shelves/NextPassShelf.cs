
namespace Server.People;

/// <summary>The pass of the next season, in the last days of this one. Whoever has come to the end of the road gets it for less.</summary>
internal sealed class NextPassShelf() : Shelf(450)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
    {
        var (person, store, days) = (turn.person, turn.economy.shop.store, turn.economy.seasonPass.seasonDays);
        if (person.today.number < Calendar.GetFirstDay(person.season.id + 1, days) - store.nextPassDays) yield break;
        var isAtEnd = StepRoad.OfSeason(turn).CountReached() >= turn.economy.seasonPass.levels.Length;
        yield return new(start, isAtEnd ? store.nextPassAtEnd : store.pass, Deliver)
        {
            reward = [new Pass()], oldPrice = isAtEnd ? store.pass : null, isSold = person.season.hasNextPass,
        };
    }

    private static void Deliver(Loot loot)
    {
        loot.turn.person.season.hasNextPass = true;
        loot.Tell(new Pass().Show());
        loot.turn.AddPassGift(loot);
    }
}
