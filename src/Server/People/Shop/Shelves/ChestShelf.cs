using VL2.ServerApi;

namespace Server.People;

/// <summary>Chests for gems. The dearest one also leads on in an event that runs.</summary>
internal sealed class ChestShelf() : Shelf(200, ShopPlace.Chests)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => from chest in turn.economy.chests.all
           where chest.gems > 0
           let product = Product.Of(start + (int)chest.kind, [new Gems { count = chest.gems }], [new Chest { kind = chest.kind }])
           select chest.roadPercent > 0 && FindPoints(turn, chest.roadPercent) is { } points ? product.With(points) : product;

    public override IEnumerable<Product> GetShown(Turn turn) => GetProducts(turn).MarkBest(turn);

    /// <summary>Points for an event that runs. Some events take ten times as many as others, so it is a part of the road.</summary>
    /// <returns>None if points would lead nowhere in any event.</returns>
    private static EventPoints? FindPoints(Turn turn, int percent)
        => (from days in turn.GetEvents()
            let points = days.rules.road?.steps[^1].points ?? 0
            where days.GetPhase(turn.person.today.number) == ChallengePhase.Active && turn.person.ReadProgress(days).passPoints < points
            select new EventPoints { id = days.rules.number, count = (points * percent + 99) / 100 }).FirstOrDefault();
}
