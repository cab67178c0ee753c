using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Profiles;

/// <summary>
/// How heroes look now, since people dress them. Whoever shows a hero takes picture and colour from here. Their name stays the same in all clothes.
/// </summary>
public static class HeroLook
{
    /// <summary>The hero as the player here has dressed them.</summary>
    public static SkinHeroInfo GetLook(this HeroInfo hero)
        => hero.GetLook(SocialUtils.player.GetHeroItem(hero.clientId)?.skinHeroIndex ?? 0);

    /// <param name="skinIndex">The look that somebody has chosen. One that only a newer game has is the first here.</param>
    public static SkinHeroInfo GetLook(this HeroInfo hero, int skinIndex) => hero.skin!.GetSkinInfo(skinIndex)!;

    /// <summary>The hero as somebody brings them into a match; null for a hero whom only a newer game knows.</summary>
    public static SkinHeroInfo? Of(Matching.HeroChoice choice) => HeroesManager.GetInfo(choice.clientId)?.GetLook(choice.skinHeroIndex);

    /// <summary>Dresses a hero, their soldiers and houses as the player here has, for a match that no server leads.</summary>
    public static Matching.HeroChoice Dress(this Matching.HeroChoice hero)
    {
        var heroes = SocialUtils.player.heroes;
        var peoples = heroes.Where(own => own.info?.race != null).GroupBy(own => own.info!.race!.clientId)
            .Select(people => new Matching.PeopleLook(people.Key, people.Max(own => own.skinUnitIndex), people.Max(own => own.skinBuildingIndex)))
            .ToDictionary(people => people.clientId);
        var look = peoples.GetValueOrDefault(HeroesManager.GetInfo(hero.clientId)?.race?.clientId ?? 0);
        return hero with
        {
            skinHeroIndex = heroes.Find(own => own.heroId == hero.clientId)?.skinHeroIndex ?? 0,
            skinUnitIndex = look.skinUnitIndex,
            skinBuildingIndex = look.skinBuildingIndex,
            peoples = [.. peoples.Values.Where(people => people != look && people is not { skinUnitIndex: 0, skinBuildingIndex: 0 })],
        };
    }
}
