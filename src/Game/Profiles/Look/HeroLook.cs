using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Profiles;

/// <summary>Finds the skins that heroes wear. A hero's picture and colour depend on the skin, but the name doesn't.</summary>
public static class HeroLook
{
    /// <summary>Returns the hero in the player's chosen skin.</summary>
    public static SkinHeroInfo GetLook(this HeroInfo hero)
        => hero.GetLook(SocialUtils.player.GetHeroItem(hero.clientId)?.skinHeroIndex ?? 0);

    /// <param name="skinIndex">The index of the chosen skin. If this version of the game doesn't know it, the first one is used.</param>
    public static SkinHeroInfo GetLook(this HeroInfo hero, int skinIndex) => hero.skin!.GetSkinInfo(skinIndex)!;

    /// <summary>Returns the hero as they look in a match; null if this version of the game doesn't know them.</summary>
    public static SkinHeroInfo? Of(Matching.HeroChoice choice) => HeroesManager.GetInfo(choice.clientId)?.GetLook(choice.skinHeroIndex);

    /// <summary>Returns the hero for a local match, with the player's skins for the hero and for the soldiers and buildings of all races.</summary>
    public static Matching.HeroChoice AddPlayerSkins(this Matching.HeroChoice hero)
    {
        var heroes = SocialUtils.player.heroes;
        var peoples = heroes.Where(own => own.info?.race != null).GroupBy(own => own.info!.race!.clientId)
            .Select(people => new Matching.RaceLook(people.Key, people.Max(own => own.skinUnitIndex), people.Max(own => own.skinBuildingIndex)))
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
