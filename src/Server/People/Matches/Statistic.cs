using KX;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>The match results of a player, or of one of their heroes.</summary>
public sealed class Statistic
{
    /// <summary>About one year, if a season has 28 days.</summary>
    private const int SeasonsRemembered = 13;

    public SeasonStatistic total = new();
    public List<SeasonStatistic> seasons = [];

    /// <param name="rating">A rating that the player or hero has reached.</param>
    public void Add(HistoryItem match, HistoryItem.Player ownResult, int season, int rating)
    {
        if (seasons.Count == 0 || seasons[^1].id != season) seasons.Add(new SeasonStatistic { id = season });
        if (seasons.Count > SeasonsRemembered) seasons.RemoveAt(0);
        foreach (var part in (SeasonStatistic[])[total, seasons[^1]])
        {
            part.rating = Math.Max(part.rating, rating);
            foreach (var group in GetGroups(match, ownResult)) part.Add(group, match, ownResult.win);
        }
    }

    private static IEnumerable<MatchGroup> GetGroups(HistoryItem match, HistoryItem.Player ownResult)
    {
        yield return MatchGroup.All;
        if (ownResult.isRated) yield return match.players!.Length <= 2 ? MatchGroup.Duels : MatchGroup.Melees;
        else if (match.matcher != (int)BattleType.Campaign) yield return MatchGroup.Chosen;
        if (match.winMode == (int)ModType.Domination) yield return MatchGroup.Domination;
        if (match.winMode == (int)ModType.KingOfTheHill) yield return MatchGroup.KingOfTheHill;
    }
}

/// <summary>The match results of one season, or of all seasons together.</summary>
public sealed class SeasonStatistic
{
    public int id;

    /// <summary>The highest rating.</summary>
    public int rating;
    public Dictionary<MatchGroup, MatchTotals> groups = [];

    /// <summary>How many of the matches were rated.</summary>
    public int CountRated() => groups.Where(group => group.Key is MatchGroup.Duels or MatchGroup.Melees).Sum(group => group.Value.games);

    public void Add(MatchGroup group, HistoryItem match, bool won) => groups.GetOrCreateValue(group).Add(match, won);
}

public enum MatchGroup
{
    All,

    /// <summary>"Surprise me" matches of two players. They are rated.</summary>
    Duels,

    /// <summary>"Surprise me" matches of more than two players. They are rated, too.</summary>
    Melees,
    Domination,
    KingOfTheHill,

    /// <summary>Matches of a type that the player has chosen, except in campaigns.</summary>
    Chosen,
}

public sealed class MatchTotals
{
    public int games;
    public int wins;
    public long seconds;

    /// <summary>The length of the current and of the longest win streak, and the same for defeats.</summary>
    public int row;
    public int longestRow;
    public int lostRow;
    public int longestLostRow;

    public void Add(HistoryItem match, bool won)
    {
        games++;
        if (won) wins++;
        seconds += match.GetTime() / 1000;
        (row, lostRow) = won ? (row + 1, 0) : (0, lostRow + 1);
        longestRow = Math.Max(longestRow, row);
        longestLostRow = Math.Max(longestLostRow, lostRow);
    }
}
