using KX;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace Server.People;

/// <summary>
/// The looks that a player has, and which of them are worn now. The looks of soldiers and houses are stored by people, since all heroes of a people
/// share them.
/// </summary>
public sealed class Wardrobe
{
    public Dictionary<int, OwnedSkins> heroes = [];
    public Dictionary<int, OwnedSkins> units = [];
    public Dictionary<int, OwnedSkins> buildings = [];

    internal OwnedSkins Get(GiftType type, int owner) => Choose(type).GetValueOrDefault(owner) ?? new();

    internal bool Has(SkinDefinition skin) => Get(skin.type, skin.owner).owned.Contains(skin.index);

    /// <returns>False if the wardrobe already contained the look.</returns>
    internal bool Add(SkinDefinition skin) => Choose(skin.type).GetOrCreateValue(skin.owner).owned.Add(skin.index);

    /// <summary>Adds a look, which is worn at once.</summary>
    internal void Put(SkinDefinition skin)
    {
        Add(skin);
        Get(skin.type, skin.owner).worn = skin.index;
    }

    /// <summary>
    /// Adds the worn looks to a hero who is taken into a match. The looks of other peoples are included, since heroes lead another people than their
    /// own on many maps.
    /// </summary>
    internal Matching.HeroChoice Dress(MatchRecords records, Matching.HeroChoice hero)
    {
        var raceId = records.FindHero(hero.clientId)?.race?.clientId ?? 0;
        return hero with
        {
            skinHeroIndex = Get(GiftType.SkinHero, hero.clientId).worn,
            skinUnitIndex = Get(GiftType.SkinHeroUnit, raceId).worn,
            skinBuildingIndex = Get(GiftType.SkinHeroBuilding, raceId).worn,
            peoples = [.. from other in units.Keys.Union(buildings.Keys)
                          let unit = Get(GiftType.SkinHeroUnit, other).worn
                          let look = new Matching.RaceLook(other, unit, Get(GiftType.SkinHeroBuilding, other).worn)
                          where other != raceId && look is not { skinUnitIndex: 0, skinBuildingIndex: 0 }
                          select look],
        };
    }

    private Dictionary<int, OwnedSkins> Choose(GiftType type) => type switch
    {
        GiftType.SkinHero => heroes,
        GiftType.SkinHeroUnit => units,
        _ => buildings,
    };

    /// <summary>The looks of one hero, or of the soldiers or houses of one people.</summary>
    public sealed class OwnedSkins
    {
        /// <summary>Without the default look 0, which everybody has.</summary>
        public HashSet<int> owned = [];
        public int worn;

        internal void Deconstruct(out int worn, out int[] all) => (worn, all) = (this.worn, [0, .. owned]);
    }
}
