using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>What somebody's rating makes of them. Where each league begins is said by the server.</summary>
public sealed class LeagueInfo : DatabaseItemInfo<LeagueInfo>
{
    /// <summary>From 0, the humblest.</summary>
    public int leagueIndex;

    /// <summary>Its badge stands on this.</summary>
    public Color color = Color.white;

    /// <summary>Where it begins, and what it brings. None until the server has told it.</summary>
    public LeaderboardAwardsTO.AwardTO? terms => ServerTables.instance.leagues.data.items?.ElementAtOrDefault(leagueIndex);

    /// <summary>From the humblest on.</summary>
    public static LeagueInfo[] GetAll() => [.. DatabaseManager.GetFiltered<LeagueInfo>().OrderBy(info => info.leagueIndex)];

    /// <summary>None below 0, and for one that only a newer game knows.</summary>
    public static LeagueInfo? Get(int leagueIndex) => DatabaseManager.GetFilteredFirst<LeagueInfo>(info => info.leagueIndex == leagueIndex);
}
