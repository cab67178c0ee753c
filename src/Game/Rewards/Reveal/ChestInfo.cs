using KX.Content;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A kind of chest. The server knows it by its <see cref="DatabaseServerItemInfo{T}.clientId"/>.</summary>
public sealed class ChestInfo : DatabaseServerItemInfo<ChestInfo>
{
    /// <summary>The chest with its lid up.</summary>
    public PictureId openedIconResource;

    public ChestSize chestSize;

    /// <summary>The part of the game in which all that the chest holds is of use; null if some of it always is.</summary>
    public FeatureInfo? feature;

    /// <summary>Whether to open it is an event, at which one thing comes after the other. What a small chest holds is seen at once.</summary>
    public bool isTreasure => chestSize is ChestSize.BIG or ChestSize.MEDIUM;
}

public enum ChestSize
{
    NONE,
    SMALL,
    BIG,
    MEDIUM,
}
