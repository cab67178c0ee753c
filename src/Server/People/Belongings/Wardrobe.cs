using KX;
using VL2.Database;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>The looks that somebody has beside the first ones, which everybody has. They are known by their places in the records.</summary>
public sealed class Wardrobe
{
    /// <summary>By the numbers of the heroes.</summary>
    public Dictionary<int, HashSet<int>> heroes = [];

    // By those of the peoples: all heroes of a people share their soldiers and their houses.
    public Dictionary<int, HashSet<int>> units = [];
    public Dictionary<int, HashSet<int>> buildings = [];

    public int[] GetHeroSkins(OwnedHero hero) => Get(heroes, hero.clientId);

    public int[] GetUnitSkins(MatchRecords records, OwnedHero hero) => Get(units, FindPeople(records, hero));

    public int[] GetBuildingSkins(MatchRecords records, OwnedHero hero) => Get(buildings, FindPeople(records, hero));

    internal bool Has(Look look) => Choose(look.type).GetValueOrDefault(look.owner)?.Contains(look.index) == true;

    /// <returns>False if they have it.</returns>
    internal bool Add(Look look) => Choose(look.type).GetOrCreateValue(look.owner).Add(look.index);

    private Dictionary<int, HashSet<int>> Choose(Type type) => type switch
    {
        Type.SkinHero => heroes,
        Type.SkinHeroUnit => units,
        _ => buildings,
    };

    private static int[] Get(Dictionary<int, HashSet<int>> looks, int owner) => [0, .. looks.GetValueOrDefault(owner) ?? []];

    internal static int FindPeople(MatchRecords records, OwnedHero hero) => records.FindHero(hero.clientId)?.race?.clientId ?? 0;
}
