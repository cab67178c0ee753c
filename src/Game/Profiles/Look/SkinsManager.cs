using VL2.Database;

namespace VL2.Profiles;

/// <summary>
/// Finds the records with the names, descriptions and pictures of skins. For the index 0, and for skins unknown to this version of the game, the
/// result is the default skin.
/// </summary>
public static class SkinsManager
{
    public static SkinHeroInfo? GetHeroSkin(int heroId, int skinIndex) => HeroesManager.GetInfo(heroId)?.GetLook(skinIndex);

    /// <summary>Returns the skin for the soldiers of the hero's race.</summary>
    public static SkinInfoHeader? GetUnitSkin(int heroId, int skinIndex)
        => HeroesManager.GetInfo(heroId)?.race?.skinsInfo?.GetSkin(heroId, skinIndex);

    /// <summary>Returns the skin of the first building of the hero's race. Its name and picture represent the skins of all buildings.</summary>
    public static SkinBuildingInfoHeader? GetBuildingSkin(int heroId, int skinIndex)
        => HeroesManager.GetInfo(heroId)?.race?.buildings?[0].parameters?.skinsInfo?.GetSkin(heroId, skinIndex);
}
