using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Profiles;

/// <summary>
/// How heroes look now, since people dress them. Whoever shows one takes picture and colour from here. Their name stays the same in all clothes.
/// </summary>
public static class HeroLook
{
    /// <summary>As the player here has dressed them.</summary>
    public static SkinHeroInfo GetLook(this HeroInfo hero) => hero.GetLook(SocialUtils.player.GetHeroItem(hero.clientId)?.skinHeroIndex ?? 0);

    /// <param name="skinIndex">What somebody has chosen. In a newer game that can be a look which this one doesn't have: then it is the first.</param>
    public static SkinHeroInfo GetLook(this HeroInfo hero, int skinIndex) => hero.skin!.GetSkinInfo(skinIndex)!;

    /// <summary>As somebody brings them into a match. None for a hero whom only a newer game knows.</summary>
    public static SkinHeroInfo? Of(Matching.HeroChoice choice) => HeroesManager.GetInfo(choice.clientId)?.GetLook(choice.skinHeroIndex);
}
