using KX;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Seasons;

/// <summary>How a season looks. Each has another face than the one before, until the first comes back.</summary>
public sealed class SeasonInfo : DatabaseItemInfo<SeasonInfo>
{
    public int order;

    /// <summary>In this its roads are painted.</summary>
    public Color color = Color.white;

    public static SeasonInfo Get(int season)
    {
        var all = DatabaseManager.GetFiltered<SeasonInfo>().OrderBy(info => info.order).ToArray();
        return all[season % all.Length];
    }
}
