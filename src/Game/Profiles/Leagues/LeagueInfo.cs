using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A league of players with similar ratings. The server sends the rating at which it begins.</summary>
public sealed class LeagueInfo : DatabaseItemInfo<LeagueInfo>
{
    /// <summary>The league's index; 0 for the lowest one.</summary>
    public int leagueIndex;

    /// <summary>The colour of the league's banners and panels.</summary>
    public Color color = Color.white;

    /// <summary>The hero level that is recommended for this league; 0 if there is none.</summary>
    public int recommendedLevel;

    /// <summary>The rating at which the league begins, and its rewards; null until the server has sent them.</summary>
    public LeaderboardAwardsTO.AwardTO? terms => ServerTables.instance.leagues.data.items?.ElementAtOrDefault(leagueIndex);

    /// <summary>Returns all leagues, the lowest first.</summary>
    public static LeagueInfo[] GetAll() => [.. DatabaseManager.GetFiltered<LeagueInfo>().OrderBy(info => info.leagueIndex)];

    /// <summary>Returns the league with this index; null if it is negative or unknown to this version of the game.</summary>
    public static LeagueInfo? Get(int leagueIndex) => DatabaseManager.GetFilteredFirst<LeagueInfo>(info => info.leagueIndex == leagueIndex);
}
