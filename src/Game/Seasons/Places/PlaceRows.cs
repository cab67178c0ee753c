using KX.Content;
using VL2.Boards;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.BoardTO;

namespace VL2.Seasons.Places;

/// <summary>Writes down who stands on a board of a season.</summary>
internal static class PlaceRows
{
    /// <summary>The whole season as a ladder: each league stands above those who have come to it.</summary>
    /// <param name="isRunning">The season isn't over yet.</param>
    public static List<BoardRow> OfLadder(BoardTO board, bool isRunning)
    {
        var (best, others) = Split(board);
        var leagues = ServerTables.instance.leagues.data.items?.Length ?? 0;
        var ends = board.leagueRewards ?? [];
        var rows = new List<BoardRow>();
        if (isRunning && board.myInfoTo == null) rows.Add(new BoardHeading("Places|NotYet"));
        AddPeople(rows, best, leagues, ends);
        if (others.Length > 0)
        {
            rows.Add(new BoardHeading("Places|AroundYou"));
            AddPeople(rows, others, others.Length == board.nearestUserScores!.Length ? others[0].leagueIndex + 1 : best[^1].leagueIndex, ends);
        }
        return rows;
    }

    /// <summary>Those who have come to a league. Whoever has no place yet learns how to get one.</summary>
    public static List<BoardRow> OfLeague(BoardTO board, int league)
    {
        var isOwn = league == SocialUtils.player.leagueIndex;
        var rows = Of(board, isOwn ? default : "Places|NobodyInLeague");
        if (isOwn && board.myInfoTo == null) rows.Insert(0, new BoardHeading("Places|NotYet"));
        return rows;
    }

    /// <summary>Those who fight with a hero.</summary>
    public static List<BoardRow> OfHero(BoardTO board) => Of(board, "Places|NobodyWithHero");

    private static BoardPerson Describe(LeaderboardTrophyRoadUserInfoTO person)
    {
        var look = new FighterLook(person.avatarIndex, person.avatarBorderIndex, new ProfileSharedData(person.sharedData).customIcon,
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

    /// <param name="nobody">What to say if there is nobody yet.</param>
    private static List<BoardRow> Of(BoardTO board, LocalizationKey nobody)
    {
        var (best, others) = Split(board);
        var rows = new List<BoardRow>(best.Select(Describe));
        if (others.Length > 0) rows.Add(new BoardHeading("Places|AroundYou"));
        rows.AddRange(others.Select(Describe));
        if (rows.Count == 0 && !nobody.IsNone()) rows.Add(new BoardHeading(nobody));
        return rows;
    }

    /// <summary>The best ones, and who stands around the player without being one of them.</summary>
    private static (LeaderboardTrophyRoadUserInfoTO[] best, LeaderboardTrophyRoadUserInfoTO[] others) Split(BoardTO board)
    {
        var best = board.list ?? [];
        var listed = best.Select(person => person.userId).ToHashSet();
        return (best, [.. (board.nearestUserScores ?? []).Where(person => !listed.Contains(person.userId))]);
    }

    /// <param name="above">The league in which the row before them stands, or one more than there are.</param>
    /// <param name="ends">What the season's end brings in each league.</param>
    private static void AddPeople(List<BoardRow> rows, LeaderboardTrophyRoadUserInfoTO[] people, int above, CargoTO[] ends)
    {
        foreach (var person in people)
        {
            while (above > person.leagueIndex) rows.Add(Head(--above, ends));
            rows.Add(Describe(person));
        }
        if (people.Length == 0) while (above > 0) rows.Add(Head(--above, ends));
    }

    private static BoardHeading Head(int league, CargoTO[] ends)
    {
        var info = LeagueInfo.Get(league);
        CargoTO[] chest = info?.terms is { chestId: > 0 } terms && league > SocialUtils.player.leagueIndex
            ? [CraftManager.MakeCargo(GiftType.Chest, terms.chestId, 1)] : [];
        return new(info?.title ?? default)
        {
            league = league,
            points = info?.terms?.rating ?? 0,
            rewards = [.. chest, .. ends.Skip(league).Take(1)],
        };
    }
}
