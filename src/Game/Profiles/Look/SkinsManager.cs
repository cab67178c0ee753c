using VL2.Database;

namespace VL2.Profiles;

/// <summary>
/// Finds the record that names, describes and pictures a look. 0 is the first of each kind, and so is any that only a newer game knows.
/// </summary>
public static class SkinsManager
{
    public static SkinHeroInfo? GetHeroSkin(int heroId, int skinIndex) => HeroesManager.GetInfo(heroId)?.GetLook(skinIndex);

    /// <summary>The look of the soldiers of the hero's people.</summary>
    public static SkinInfoHeader? GetUnitSkin(int heroId, int skinIndex)
        => HeroesManager.GetInfo(heroId)?.race?.skinsInfo?.GetSkin(heroId, skinIndex);

    /// <summary>The look of all houses of the hero's people. The record of the first house speaks for the others.</summary>
    public static SkinBuildingInfoHeader? GetBuildingSkin(int heroId, int skinIndex)
        => HeroesManager.GetInfo(heroId)?.race?.buildings?[0].parameters?.skinsInfo?.GetSkin(heroId, skinIndex);
}
