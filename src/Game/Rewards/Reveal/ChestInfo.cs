using KX.Content;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A type of chest. The server identifies it by its <see cref="DatabaseServerItemInfo{T}.clientId"/>.</summary>
public sealed class ChestInfo : DatabaseServerItemInfo<ChestInfo>
{
    /// <summary>The chest with its lid up.</summary>
    public PictureId openedIconResource;

    public ChestSize chestSize;

    /// <summary>The feature that must be unlocked to use the contents; null if some of them are always useful.</summary>
    public FeatureInfo? feature;

    /// <summary>Whether the chest, if opened alone, waits a moment for a press, and then shows its best contents one by one.</summary>
    public bool isTreasure => chestSize is ChestSize.BIG or ChestSize.MEDIUM;
}

public enum ChestSize
{
    NONE,
    SMALL,
    BIG,
    MEDIUM,
}
