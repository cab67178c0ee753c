using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Profiles;

/// <summary>
/// The looks of heroes, which depend on their skins. Use these for the picture and the colour of a hero. The name is the same in all skins.
/// </summary>
public static class HeroLook
{
    /// <summary>Returns the hero in the player's chosen skin.</summary>
    public static SkinHeroInfo GetLook(this HeroInfo hero)
        => hero.GetLook(SocialUtils.player.GetHeroItem(hero.clientId)?.skinHeroIndex ?? 0);

    /// <param name="skinIndex">The index of the chosen skin. If this version of the game doesn't know it, the first one is used.</param>
    public static SkinHeroInfo GetLook(this HeroInfo hero, int skinIndex) => hero.skin!.GetSkinInfo(skinIndex)!;

    /// <summary>Returns the hero as they look in a match; null if this version of the game doesn't know them.</summary>
    public static SkinHeroInfo? Of(Matching.HeroChoice choice) => HeroesManager.GetInfo(choice.clientId)?.GetLook(choice.skinHeroIndex);

    /// <summary>Applies the player's skins to a hero, their soldiers and their buildings, for a local match.</summary>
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
