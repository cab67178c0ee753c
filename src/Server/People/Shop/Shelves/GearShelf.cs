using VL2.ServerApi;

namespace Server.People;

/// <summary>Pieces of gear that are drawn, one or several at once, for spare parts or for gems.</summary>
internal sealed class GearShelf() : Shelf(9000, ShopPlace.Gear)
{
    public override IEnumerable<Product> GetProducts(Turn turn) => turn.economy.gear.draws.Index().SelectMany(draw => new[]
    {
        Draw(2 * draw.Index, [new SpareParts { count = draw.Item.spareParts }], draw.Item.pieces),
        Draw(2 * draw.Index + 1, [new Gems { count = draw.Item.gems }], draw.Item.pieces),
    });

    private Product Draw(int place, Economy.Price price, int pieces)
        => new(start + place, price, loot => GearPieces.Draw(loot, pieces, rarity => rarity.drawPercent))
        {
            reward = [new GearPieces { count = pieces }],
        };
}
