using VL2.Database;

namespace VL2.Profiles;

/// <summary>
/// Finds the records with the names, descriptions and pictures of skins. For 0, and for skins unknown to this version of the game, it is the default
/// one.
/// </summary>
public static class SkinsManager
{
    public static SkinHeroInfo? GetHeroSkin(int heroId, int skinIndex) => HeroesManager.GetInfo(heroId)?.GetLook(skinIndex);

    /// <summary>Returns the skin for the soldiers of the hero's race.</summary>
    public static SkinInfoHeader? GetUnitSkin(int heroId, int skinIndex)
        => HeroesManager.GetInfo(heroId)?.race?.skinsInfo?.GetSkin(heroId, skinIndex);

    /// <summary>Returns the skin for all buildings of the hero's race. The record of the first building represents the others.</summary>
    public static SkinBuildingInfoHeader? GetBuildingSkin(int heroId, int skinIndex)
        => HeroesManager.GetInfo(heroId)?.race?.buildings?[0].parameters?.skinsInfo?.GetSkin(heroId, skinIndex);
}
