using Server.Economy;
using VL2.Database;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>Drawn like those of a toolbox.</summary>
public sealed class GearPieces : Belonging
{
    public override Unbuilt? WaitsFor() => Unbuilt.Gear;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(Type.HeroInventoryItem, 0, count);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        var gear = loot.turn.person.gear;
        for (var i = 0; i < count; i++)
        {
            if (Draw(loot.turn) is not { } piece)
            {
                loot.AddGoldFor(this, 1);
                continue;
            }
            gear[piece.clientId] = gear.GetValueOrDefault(piece.clientId) + 1;
            loot.Tell(Type.HeroInventoryItem, piece.clientId);
        }
    }

    /// <summary>None if there is no piece of the rarity that chance has chosen.</summary>
    private static HeroInventoryItemInfo? Draw(Turn turn)
    {
        var percent = turn.chance.NextSingle() * 100;
        var rarity = turn.economy.gear.rarities.First(row => (percent -= row.toolboxPercent) < 0).rarity;
        var pieces = turn.server.records.gear.all.Where(piece => piece.rarity == rarity && piece.weight > 0).ToArray();
        var place = turn.chance.Next(pieces.Sum(piece => piece.weight));
        return Array.Find(pieces, piece => (place -= piece.weight) < 0);
    }
}
