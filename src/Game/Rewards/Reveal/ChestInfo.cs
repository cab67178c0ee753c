using KX.Content;
using VL2.Database;

namespace VL2.Rewards;

/// <summary>A kind of chest. The server knows it by its <see cref="DatabaseServerItemInfo{T}.clientId"/>.</summary>
public sealed class ChestInfo : DatabaseServerItemInfo<ChestInfo>
{
    /// <summary>The chest with its lid up.</summary>
    public PictureId openedIconResource;
}
