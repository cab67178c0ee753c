/*
 * Turns a reward of pieces into progress towards a look for soldiers, and into the look itself
 * once All pieces are there. The internal methods first call Choose, which settles the look if
 * none is named, and then work on the object it returns. Progress lies in person.skinPieces, with
 * an entry for a look that is begun, and moves to the wardrobe on completion. Pieces beyond the
 * need become gold.
 */
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Pieces of a look for the soldiers of a people. With the last piece, the player gets the look. If <see cref="raceId"/> is 0, the pieces are for a
/// look that the player has begun, or else for another one that they lack.
/// </summary>
public sealed class SkinPieces : Belonging
{
    /// <summary>How many pieces make a look.</summary>
    public const int All = 9;

    public int raceId;
    public int skinIndex;

    public override CargoTO Show(int hero = 0)
        => new()
        {
            type = (int)GiftType.SkinRaceUnitPart,
            skinRaceUnitPart = new() { raceId = raceId, skinIndex = skinIndex, parts = count, partsMax = All },
        };

    internal override CargoTO Show(CallContext context, int hero) => Choose(context).Show(hero);

    internal override int CountUseful(CallContext context, OwnedHero? hero) => Math.Min(count, Choose(context).CountNeeded(context.person));

    internal override void Give(RewardGrant grant, OwnedHero? hero) => Choose(grant.context).Give(grant);

    private SkinPieces Choose(CallContext context)
    {
        if (raceId > 0) return this;
        var (person, leaders) = (context.person, SkinDefinition.FindOwner(GiftType.SkinHeroUnit, context.server.records, context.person.chosenHero));
        // Looks already begun come first, then those of the chosen hero's people, then the lowest
        // owner number, so that pieces complete one look before they start another.
        var missing = from look in SkinDefinition.GetAll(context.server.records)
                      where look.type == GiftType.SkinHeroUnit && !person.wardrobe.Has(look) && look.Show(context) != null
                      let pieces = new SkinPieces { raceId = look.owner, skinIndex = look.index, count = count }
                      orderby pieces.Find(person) != null descending, look.owner == leaders descending, look.owner
                      select pieces;
        // If nothing is missing, raceId stays 0. CountNeeded is 0 for that, so Give turns all the
        // pieces into gold.
        return missing.FirstOrDefault() ?? this;
    }

    private void Give(RewardGrant grant)
    {
        var person = grant.context.person;
        // With 7 pieces owned and 5 given, 2 are useful and 3 become gold.
        var useful = Math.Min(count, CountNeeded(person));
        grant.AddGoldFor(this, count - useful);
        if (useful == 0) return;
        var owned = Find(person);
        if (owned == null) person.skinPieces.Add(owned = new() { raceId = raceId, skinIndex = skinIndex, count = 0 });
        owned.count += useful;
        grant.AddToAnswer(new SkinPieces { raceId = raceId, skinIndex = skinIndex, count = useful }.Show());
        if (owned.count < All) return;
        // The entry can go, because CountNeeded returns 0 as soon as the wardrobe has the look.
        person.skinPieces.Remove(owned);
        person.wardrobe.Add(look);
        if (look.Show(grant.context) is { } whole) grant.AddToAnswer(whole);
    }

    private SkinDefinition look => new(GiftType.SkinHeroUnit, raceId, skinIndex);

    private SkinPieces? Find(Person person) => person.skinPieces.Find(pieces => (pieces.raceId, pieces.skinIndex) == (raceId, skinIndex));

    private int CountNeeded(Person person) => raceId == 0 || person.wardrobe.Has(look) ? 0 : All - (Find(person)?.count ?? 0);
}
