using KX.Content;
using VL2.Database;

namespace VL2.Matches;

/// <summary>A piece of advice for those who wait.</summary>
public sealed class TipInfo : DataAsset
{
    /// <summary>The maps it is about; without any it fits everywhere.</summary>
    public MapHeader[] onMapsOnly = [];
    public LocalizationKey text;

    /// <param name="returnByDefault">The answer for a tip that fits everywhere.</param>
    public bool ConstainsMap(MapHeader map, bool returnByDefault = false)
        => onMapsOnly.Length == 0 ? returnByDefault : onMapsOnly.Contains(map);
}
