using VL2.ServerApi;

namespace Server.People;

/// <summary>Random pieces of gear, one or several at once, for spare parts or for gems.</summary>
internal sealed class GearShelf() : Shelf(9000, MarketSection.Gear)
{
    public override IEnumerable<Product> GetProducts(CallContext context) => context.economy.gear.draws.Index().SelectMany(draw =>
    {
        var (pieces, first) = (draw.Item.pieces, context.economy.gear.draws[0]);
        return new[]
        {
            Draw(2 * draw.Index, pieces, draw.Item.spareParts, first.spareParts * pieces / first.pieces, count => new SpareParts { count = count }),
            Draw(2 * draw.Index + 1, pieces, draw.Item.gems, first.gems * pieces / first.pieces, count => new Gems { count = count }),
        };
    });

    /// <param name="apart">The price of the pieces if each of them cost as much as in the first kind of draw.</param>
    private Product Draw(int place, int pieces, int cost, int apart, Func<int, Money> pay)
        => new(start + place, [pay(cost)], grant => GearPieces.Draw(grant, pieces, rarity => rarity.drawPercent))
        {
            reward = [new GearPieces { count = pieces }],
            oldPrice = apart > cost ? [pay(apart)] : null,
        };
}
