using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Views;

namespace VL2.Profiles;

/// <summary>How a season looks. There is a face for each season of a year, so snowmen come when it snows.</summary>
public sealed class SeasonInfo : DatabaseItemInfo<SeasonInfo>
{
    /// <summary>The season's place in the year, from 1 for the season that begins in January.</summary>
    public int order;

    /// <summary>The colour in which the season's roads are painted.</summary>
    public Color color = Color.white;

    /// <summary>The land around the villages of all who play in the season.</summary>
    public SeasonLand? land;

    /// <summary>The season that runs now; null as long as no server has told.</summary>
    public static SeasonInfo? current => SocialUtils.player.challenges.GetBattlePass() is { } pass ? Get(pass.seasonId) : null;

    public static SeasonInfo Get(int season)
    {
        var all = DatabaseManager.GetFiltered<SeasonInfo>().OrderBy(info => info.order).ToArray();
        return all[(season % all.Length - 1 + all.Length) % all.Length]; // 0 as long as no server has told
    }
}
