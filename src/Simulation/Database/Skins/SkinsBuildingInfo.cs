using KX.Content;

namespace VL2.Database;

/// <summary>How one level of a building can look.</summary>
public sealed partial class SkinsBuildingInfo : DataAsset
{
    public SkinBuildingInfoHeader? header;
    public Item[]? items;

    public sealed class Item
    {
        public int skinIndex;
        public int heroId;
        public ChallengeSeason[]? challengeSeasons;
        public SkinBuildingInfoHeader? header;
    }
}

public sealed partial class SkinBuildingInfoHeader : DatabaseItemInfo<SkinBuildingInfoHeader>
{
    public LocalizationKey skinDescription;
    public PictureId uiBackground;
    public Resource<SkinBuildingInfo>? data;
    public SkinBuildingInfo? loaded;
}

public sealed partial class SkinBuildingInfo : DataAsset
{
    /// <summary>The building as it stands on the map.</summary>
    public PictureId viewResource;
}
