using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A league, which somebody's rating opens to them. Where each league begins is said by the server.</summary>
public sealed class LeagueInfo : DatabaseItemInfo<LeagueInfo>
{
    /// <summary>The league's place, from 0 for the humblest.</summary>
    public int leagueIndex;

    /// <summary>The colour on which the league's badge stands.</summary>
    public Color color = Color.white;

    /// <summary>The level from which on heroes do well there: half of all people have such a hero when they first come to the league.</summary>
    public int recommendedLevel;

    /// <summary>Where the league begins, and what it brings; null until the server has told it.</summary>
    public LeaderboardAwardsTO.AwardTO? terms => ServerTables.instance.leagues.data.items?.ElementAtOrDefault(leagueIndex);

    /// <summary>All leagues, from the humblest on.</summary>
    public static LeagueInfo[] GetAll() => [.. DatabaseManager.GetFiltered<LeagueInfo>().OrderBy(info => info.leagueIndex)];

    /// <summary>The league at a place; null below 0, and for one that only a newer game knows.</summary>
    public static LeagueInfo? Get(int leagueIndex) => DatabaseManager.GetFilteredFirst<LeagueInfo>(info => info.leagueIndex == leagueIndex);
}
