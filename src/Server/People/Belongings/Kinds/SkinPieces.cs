using Server.Economy;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>Pieces of another look for the units of a race.</summary>
public sealed class SkinPieces : Belonging
{
    public int raceId;
    public int skinIndex;

    public override Unbuilt? WaitsFor() => Unbuilt.Skins;

    public override CargoTO Show(int hero = 0)
        => new() { type = (int)Type.SkinRaceUnitPart, skinRaceUnitPart = new() { raceId = raceId, skinIndex = skinIndex, parts = count } };

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        var owned = loot.turn.person.skinPieces;
        if (owned.Find(pieces => (pieces.raceId, pieces.skinIndex) == (raceId, skinIndex)) is { } some) some.count += count;
        else owned.Add(new() { raceId = raceId, skinIndex = skinIndex, count = count });
        loot.Tell(Show());
    }
}
