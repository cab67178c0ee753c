using KX.Content;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Matches;

/// <summary>A piece of advice for those who wait.</summary>
public sealed class TipInfo : DataAsset
{
    /// <summary>The maps it is about; without any it fits everywhere.</summary>
    public MapHeader[] onMapsOnly = [];

    /// <summary>It can take numbers from what all battles have in common.</summary>
    public LocalizationKey text;

    public string Write() => DataText.Write(text, [.. DatabaseManager.GetFiltered<BattleParametersInfo>()]);

    /// <param name="returnByDefault">The answer for a tip that fits everywhere.</param>
    public bool ConstainsMap(MapHeader map, bool returnByDefault = false)
        => onMapsOnly.Length == 0 ? returnByDefault : onMapsOnly.Contains(map);
}
