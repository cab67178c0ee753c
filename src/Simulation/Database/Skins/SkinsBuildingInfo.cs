using KX.Content;

namespace VL2.Database;

/// <summary>How one level of a building can look.</summary>
public sealed class SkinsBuildingInfo : DataAsset
{
    public SkinBuildingInfoHeader? header;
    public Item[]? items;

    /// <summary>The skin that was made for exactly this hero and index; if there is none, the usual skin.</summary>
    public SkinBuildingInfoHeader? GetSkin(int heroId, int skinIndex)
        => items?.FirstOrDefault(item => item.heroId == heroId && item.skinIndex == skinIndex)?.header ?? header;

    /// <summary>Heroes of one race usually have the same skins, so an item without a header takes the header of the item before it.</summary>
    public override void OnRead()
    {
        for (var i = 1; i < items?.Length; i++) items[i].header ??= items[i - 1].header;
    }

    public sealed class Item
    {
        public int skinIndex;
        public int heroId;
        public ChallengeSeason[]? challengeSeasons;
        public SkinBuildingInfoHeader? header;
    }
}

public sealed class SkinBuildingInfoHeader : DatabaseItemInfo<SkinBuildingInfoHeader>
{
    public LocalizationKey skinDescription;
    public SkinBuildingInfo? data;

    public override LocalizationKey GetDescription() => skinDescription.IsNone() ? description : skinDescription;
}

public sealed class SkinBuildingInfo : DataAsset
{
    /// <summary>The picture of the building on the map.</summary>
    public PictureId viewResource;
}
