/*
 * Sends the requests about hero leagues, leaderboards, season rewards and statistics. Arguments go
 * into a transfer object, or null where there is nothing to specify, and Call delivers the answer
 * to the optional callback. The leaderboard methods share the response type BoardTO, so one
 * handler can serve a season, a league or a hero.
 */
using VL2.ServerApi;

namespace VL2.Online;

// Calls about leagues, leaderboards and statistics.
public sealed partial class NetworkManager
{
    /// <summary>
    /// Borrows BattleDropRequestTO just to carry the hero's id; a change to that type affects this
    /// request too.
    /// </summary>
    public static void GetHeroLeague(int heroId, Action<ResponseData<HeroLeagueTO>>? callback = null)
        => Call(Calls.Leagues.GetHeroLeague, new BattleDropRequestTO { heroId = heroId }, callback);

    public static void GetHeroLeaguesDivisionGroups(Action<ResponseData<HeroLeaguesDivisionGroupsTO>>? callback = null)
        => Call(Calls.Leagues.GetDivisions, callback);

    /// <summary>Restores the winning streak that was lost in a match.</summary>
    public static void HeroLeaguesBuyWinStreak(int heroId, long gameId, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Leagues.BuyWinStreak, new HeroLeagueWinStreakRequestTO { heroId = heroId, gameId = gameId }, callback);

    /// <summary>
    /// The reward belongs to a pair of season and hero, so a player with several heroes needs one
    /// call for each of them.
    /// </summary>
    public static void GetRewardForSeasonEnd(int seasonId, int heroId,
        Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call(Calls.Leagues.TakeForSeasonEnd, new SeasonHeroRewardTO { seasonId = seasonId, heroId = heroId }, callback);

    /// <summary>Requests the leaderboard of a season. An id below 0 means the current season.</summary>
    public static void GetLeaderboard(long seasonId, Action<ResponseData<BoardTO>>? callback = null)
        => Call(Calls.Leagues.GetSeasonBoard, seasonId < 0 ? null : new LeaderboardSeasonRequestTO { seasonId = seasonId }, callback);

    public static void GetLeaderboardByLeague(long userId, int league, Action<ResponseData<BoardTO>>? callback = null)
        => Call(Calls.Leagues.GetLeagueBoard, new LeaderboardRequestTO { userId = userId, leagueId = league }, callback);

    /// <summary>
    /// Differs from the league board in both the entry and the object: a hero id must not be passed
    /// to GetLeaderboardByLeague, although the parameter types match.
    /// </summary>
    public static void GetLeaderboardByHero(long userId, int heroId, Action<ResponseData<BoardTO>>? callback = null)
        => Call(Calls.Leagues.GetHeroBoard, new LeaderboardHeroRequestTO { userId = userId, heroId = heroId }, callback);

    public static void GetLeaderBoardAwards(Action<ResponseData<LeaderboardAwardsTO>>? callback = null)
        => Call(Calls.Leagues.GetAwards, callback);

    /// <summary>
    /// The player's id is sent as profileId, so statistics can be requested for a given player.
    /// </summary>
    public static void GetSeasonStatistics(long playerId, int season,
        Action<ResponseData<SeasonStatisticResponse>>? callback = null)
        => Call(Calls.Leagues.GetStatistic, new SeasonStatisticReqTO { profileId = playerId, seasonId = season }, callback);

    /// <summary>
    /// Carries no player id, unlike GetSeasonStatistics, so the caller can choose only the hero and
    /// the season.
    /// </summary>
    public static void GetHeroSeasonStatistics(int heroId, int season,
        Action<ResponseData<ProfileResponseTO.StatisticTO>>? callback = null)
        => Call(Calls.Leagues.GetHeroStatistic, new SeasonHeroStatisticReqTO { heroId = heroId, seasonId = season }, callback);
}
