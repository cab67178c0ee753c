using VL2.UI;

namespace VL2.Seasons;

/// <summary>Counts the rewards that wait on both roads of the season, and the free points of the day.</summary>
public sealed class SeasonTabCounter : ITabCounter
{
    public int Count => SeasonRoads.GetReady().Count();

    /// <summary>They wait until they are taken.</summary>
    public void Reset() { }
}
