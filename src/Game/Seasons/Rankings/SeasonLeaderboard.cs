using KX.Content;
using VL2.Leaderboards;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.BoardTO;

namespace VL2.Seasons.Rankings;

/// <summary>A ranking of a season. The last loaded data is kept until new data arrives.</summary>
/// <param name="last">The player's last place, to show how many places they have gained; null if the ranking doesn't show this.</param>
internal sealed class SeasonLeaderboard(
    Action<Action<ResponseData<BoardTO>>> ask, Func<BoardTO, List<LeaderboardRow>> describe, LastSeenPlace? last = null)
{
    /// <summary>The season id that stands for the current season.</summary>
    private const int Running = -1;

    /// <summary>The user id that stands for the requesting player.</summary>
    private const long Oneself = 0;

    public BoardTO? known { get; set; }

    public List<LeaderboardRow> rows => known == null ? [] : describe(known).ConvertAll(Compare);

    /// <summary>The ranking of all players in a season.</summary>
    public static SeasonLeaderboard OfAll(int season = Running, LastSeenPlace? last = null)
        => new(callback => NetworkManager.GetLeaderboard(season, callback),
            leaderboard => SeasonLeaderboardRows.OfLadder(leaderboard, isRunning: season == Running), last);

    /// <summary>The ranking of the players in a league.</summary>
    public static SeasonLeaderboard OfLeague(int league, LastSeenPlace last)
        => new(callback => NetworkManager.GetLeaderboardByLeague(Oneself, league, callback),
            leaderboard => SeasonLeaderboardRows.OfLeague(leaderboard, league), last);

    /// <summary>The ranking of players by the rating of one hero.</summary>
    public static SeasonLeaderboard OfHero(int hero)
        => new(callback => NetworkManager.GetLeaderboardByHero(Oneself, hero, callback), SeasonLeaderboardRows.OfHero);

    /// <summary>Loads the current state of the ranking.</summary>
    /// <param name="onEnd">Called after the answer or a failure.</param>
    public void Fetch(Action onEnd) => ask(response =>
    {
        if (response.data is { list: not null } news) known = news;
        if (last != null && rows.OfType<LeaderboardPlayer>().FirstOrDefault(LeaderboardComponent.IsPlayer) is { } me)
            LastSeenPlace.Remember(me.place);
        onEnd();
    });

    private LeaderboardRow Compare(LeaderboardRow row)
        => last != null && row is LeaderboardPlayer me && LeaderboardComponent.IsPlayer(me) ? me with { gained = last.CountGained(me.place) } : row;
}

/// <summary>Converts rankings to rows.</summary>
internal static class SeasonLeaderboardRows
{
    /// <summary>The ranking of all players, with headings for the leagues.</summary>
    /// <param name="isRunning">Whether the ranking belongs to the current season.</param>
    public static List<LeaderboardRow> OfLadder(BoardTO leaderboard, bool isRunning)
    {
        var (best, others) = Split(leaderboard);
        var leagues = ServerTables.instance.leagues.data.items?.Length ?? 0;
        var ends = leaderboard.leagueRewards ?? [];
        var rows = new List<LeaderboardRow>();
        if (isRunning && leaderboard.myInfoTo == null) rows.Add(new LeaderboardHeading("Places|NotYet"));
        AddPlayers(rows, best, leagues, ends);
        if (others.Length > 0)
        {
            var overlap = others.Length < leaderboard.nearestUserScores!.Length; // if both lists overlap, the others directly follow the best players
            rows.Add(new LeaderboardHeading("Places|AroundYou"));
            AddPlayers(rows, others, overlap ? best[^1].leagueIndex : others[0].leagueIndex + 1, ends);
        }
        return rows;
    }

    /// <summary>The players in a league. In the player's own league, the first row explains how to get a place if they have none.</summary>
    public static List<LeaderboardRow> OfLeague(BoardTO leaderboard, int league)
    {
        var isOwn = league == SocialUtils.player.leagueIndex;
        var rows = Of(leaderboard, isOwn ? default : "Places|NobodyInLeague");
        if (isOwn && leaderboard.myInfoTo == null) rows.Insert(0, new LeaderboardHeading("Places|NotYet"));
        return rows;
    }

    /// <summary>The players in a hero's ranking.</summary>
    public static List<LeaderboardRow> OfHero(BoardTO leaderboard) => Of(leaderboard, "Places|NobodyWithHero");

    private static LeaderboardPlayer Describe(LeaderboardTrophyRoadUserInfoTO person)
    {
        var look = new PlayerLook(person.avatarIndex, person.avatarBorderIndex, new ProfileSharedData(person.sharedData).customIcon,
            isComputer: false)
        {
            isPremium = person.premiumFlag,
        };
        return new(person.position, person.userId, person.name ?? "", look, person.score)
        {
            hero = HeroesManager.GetInfo(person.heroId)?.GetLook(person.skinHeroIndex),
            league = person.leagueIndex,
            sign = person.userId < 0 ? "icon/clockwork" : default,
            rewards = person.cargo == null ? [] : [person.cargo],
        };
    }

    /// <param name="nobody">The text for an empty ranking.</param>
    private static List<LeaderboardRow> Of(BoardTO leaderboard, LocalizationKey nobody)
    {
        var (best, others) = Split(leaderboard);
        var rows = new List<LeaderboardRow>(best.Select(Describe));
        if (others.Length > 0) rows.Add(new LeaderboardHeading("Places|AroundYou"));
        rows.AddRange(others.Select(Describe));
        if (rows.Count == 0 && !nobody.IsNone()) rows.Add(new LeaderboardHeading(nobody));
        return rows;
    }

    /// <summary>Splits the ranking into the best players, and the players near the player's own place who aren't among the best.</summary>
    private static (LeaderboardTrophyRoadUserInfoTO[] best, LeaderboardTrophyRoadUserInfoTO[] others) Split(BoardTO leaderboard)
    {
        var best = leaderboard.list ?? [];
        var listed = best.Select(person => person.userId).ToHashSet();
        return (best, [.. (leaderboard.nearestUserScores ?? []).Where(person => !listed.Contains(person.userId))]);
    }

    /// <param name="above">Headings are added only for leagues below this index.</param>
    /// <param name="ends">The rewards at the end of the season for each league.</param>
    private static void AddPlayers(List<LeaderboardRow> rows, LeaderboardTrophyRoadUserInfoTO[] people, int above, CargoTO[] ends)
    {
        foreach (var person in people)
        {
            while (above > person.leagueIndex) rows.Add(Head(--above, ends));
            rows.Add(Describe(person));
        }
        if (people.Length > 0) return;
        while (above > 0) rows.Add(Head(--above, ends)); // without any players, at least the leagues are listed
    }

    private static LeaderboardHeading Head(int league, CargoTO[] ends)
    {
        var info = LeagueInfo.Get(league);
        CargoTO[] chest = info?.terms is { chestId: > 0 } terms && league > SocialUtils.player.leagueIndex
            ? [CraftManager.MakeCargo(GiftType.Chest, terms.chestId, 1)] : [];
        return new(info?.title ?? default)
        {
            league = league,
            points = info?.terms?.rating ?? 0,
            rewards = [.. chest, .. ends.Skip(league).Take(1).Where(end => end.currency.count > 0)],
        };
    }
}
