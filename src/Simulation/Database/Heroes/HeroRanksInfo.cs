/*
 * Finds the pictures of a hero rank by its number.
 */
using KX.Content;

namespace VL2.Database;

/// <summary>The pictures of all ranks.</summary>
public sealed class HeroRanksInfo : DatabaseItem<HeroRanksInfo>
{
    public HeroRankInfo[]? infos;
    public HeroRankInfo? infoDefault;

    /// <summary>
    /// The first entry with this rankId wins; a null list or no match gives infoDefault, which can
    /// be null too.
    /// </summary>
    public HeroRankInfo? GetRankInfo(int rank) => infos?.FirstOrDefault(info => info.rankId == rank) ?? infoDefault;
}

public sealed class HeroRankInfo : DatabaseItem<HeroRankInfo>
{
    public int rankId;
    public PictureId backIcon;
}
