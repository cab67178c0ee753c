using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Views;

namespace VL2.Profiles;

/// <summary>The look of a season. There is one record for each season in a year, and every year uses the same records.</summary>
public sealed class SeasonInfo : DatabaseItemInfo<SeasonInfo>
{
    /// <summary>The season's place in the year, counted from 1.</summary>
    public int order;

    /// <summary>The colour of panels about the season, such as its reward tracks.</summary>
    public Color color = Color.white;

    /// <summary>The landscape of the season, for example around villages.</summary>
    public SeasonLand? land;

    /// <summary>The current season; null if the server hasn't sent it yet.</summary>
    public static SeasonInfo? current => SocialUtils.player.challenges.GetBattlePass() is { } pass ? Get(pass.seasonId) : null;

    public static SeasonInfo Get(int season)
    {
        var all = DatabaseManager.GetFiltered<SeasonInfo>().OrderBy(info => info.order).ToArray();
        return all[(season % all.Length - 1 + all.Length) % all.Length]; // the last season of a year has the remainder 0
    }
}
