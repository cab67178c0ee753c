using KX.Content;

namespace VL2.Database;

/// <summary>How the units of a race can look.</summary>
public sealed partial class SkinsInfo : DataAsset
{
    public SkinInfoHeader? header;
    public Item[]? items;

    public struct Item
    {
        public int skinIndex;

        /// <summary>0: for every hero.</summary>
        public int heroId;
        public ChallengeSeason[]? challengeSeasons;
        public StormtrooperFilter stormtrooperFilter;
        public SkinInfoHeader? header;
    }
}

public sealed partial class SkinInfoHeader : DatabaseItemInfo<SkinInfo>
{
    public LocalizationKey skinDescription;
    public PictureId uiBackground;
    public PictureId partIconResource;
    public Resource<SkinInfo>? data;
    public SkinInfo? loaded;
}

public sealed partial class SkinInfo : DataAsset
{
    public UnitInfo? unit;
    public SkillEffectInfo? skillEffect;
}
