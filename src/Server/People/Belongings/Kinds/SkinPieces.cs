using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>Pieces of another look for the soldiers of a people. When all are there, it can be worn.</summary>
public sealed class SkinPieces : Belonging
{
    /// <summary>So many make a look.</summary>
    public const int All = 9;

    public int raceId;
    public int skinIndex;

    public override CargoTO Show(int hero = 0)
        => new()
        {
            type = (int)Type.SkinRaceUnitPart,
            skinRaceUnitPart = new() { raceId = raceId, skinIndex = skinIndex, parts = count, partsMax = All },
        };

    internal override bool HasUse(Turn turn, OwnedHero? hero) => CountNeeded(turn.person) >= count;

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        var person = loot.turn.person;
        var useful = Math.Min(count, CountNeeded(person));
        loot.AddGoldFor(this, count - useful);
        if (useful == 0) return;
        var owned = Find(person);
        if (owned == null) person.skinPieces.Add(owned = new() { raceId = raceId, skinIndex = skinIndex, count = 0 });
        owned.count += useful;
        loot.Tell(new SkinPieces { raceId = raceId, skinIndex = skinIndex, count = useful }.Show());
        if (owned.count < All) return;
        person.skinPieces.Remove(owned);
        person.wardrobe.Add(look);
        if (look.Show(loot.turn) is { } whole) loot.Tell(whole);
    }

    private Look look => new(Type.SkinHeroUnit, raceId, skinIndex);

    private SkinPieces? Find(Person person) => person.skinPieces.Find(pieces => (pieces.raceId, pieces.skinIndex) == (raceId, skinIndex));

    private int CountNeeded(Person person) => person.wardrobe.Has(look) ? 0 : All - (Find(person)?.count ?? 0);
}
