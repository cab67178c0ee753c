using VL2.Database;
using VL2.ServerApi;
using Rarity = Server.Economy.Gear.Rarity;

namespace Server.People;

/// <summary>Pieces of gear, drawn like those of a toolbox.</summary>
public sealed class GearPieces : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftTable.Make(GiftType.HeroInventoryItem, 0, count);

    internal override void Give(Loot loot, OwnedHero? hero) => Draw(loot, count, rarity => rarity.toolboxPercent);

    /// <param name="getPercent">How often each rarity comes.</param>
    internal static void Draw(Loot loot, int count, Func<Rarity, float> getPercent)
    {
        for (var i = 0; i < count; i++)
        {
            var piece = Draw(loot.turn, getPercent);
            loot.turn.Store(piece.clientId);
            loot.Tell(GiftType.HeroInventoryItem, piece.clientId);
        }
    }

    private static HeroInventoryItemInfo Draw(Turn turn, Func<Rarity, float> getPercent)
    {
        var percent = turn.chance.NextSingle() * 100;
        var rarities = turn.economy.gear.rarities;
        var rarity = Array.Find(rarities, row => (percent -= getPercent(row)) < 0) ?? rarities[0]; // sums of such numbers are never exact
        var pieces = turn.server.records.gear.all.Where(piece => piece.rarity == rarity.rarity && piece.weight > 0).ToArray();
        var place = turn.chance.Next(pieces.Sum(piece => piece.weight));
        return pieces.First(piece => (place -= piece.weight) < 0);
    }
}
