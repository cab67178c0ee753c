using KX.Content;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A kind of chest. The server knows it by its <see cref="DatabaseServerItemInfo{T}.clientId"/>.</summary>
public sealed class ChestInfo : DatabaseServerItemInfo<ChestInfo>
{
    /// <summary>The chest with its lid up.</summary>
    public PictureId openedIconResource;

    /// <summary>The part of the game in which all that the chest holds is of use; null if some of it always is.</summary>
    public FeatureInfo? feature;
}
