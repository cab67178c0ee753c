using KX.Content;

namespace VL2.Database;

/// <summary>How the units of a race can look.</summary>
public sealed class SkinsInfo : DataAsset
{
    public SkinInfoHeader? header;
    public Item[]? items;

    /// <summary>The skin with this index for a hero; if there is none, the usual skin.</summary>
    public SkinInfoHeader? GetSkin(int heroId, int skinIndex)
    {
        foreach (var item in items ?? [])
            if (item.skinIndex == skinIndex && item.IsAvailable(heroId)) return item.header;
        return header;
    }

    public struct Item
    {
        public int skinIndex;

        /// <summary>The hero who can have the skin; 0 for every hero.</summary>
        public int heroId;
        public ChallengeSeason[]? challengeSeasons;
        public SkinInfoHeader? header;

        public readonly bool IsAvailable(int forHero) => heroId == forHero || heroId == 0 || forHero == 0;
    }
}

public sealed class SkinInfoHeader : DatabaseItemInfo<SkinInfo>
{
    public LocalizationKey skinDescription;
    public SkinInfo? data;

    public override LocalizationKey GetDescription() => skinDescription.IsNone() ? description : skinDescription;
}

public sealed class SkinInfo : DataAsset
{
    public UnitInfo? unit;
    public SkillEffectInfo? skillEffect;
}
