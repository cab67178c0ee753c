using VL2.Database.Values;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Economy;

/// <summary>A tournament in an event. Players can fight a limited number of battles for it each day, and the best scores are added up.</summary>
public sealed class Tournament
{
    public required int battles;
    public required int best;

    /// <summary>Sets of rules. Each day uses the next one, in addition to the rules of the event's battles.</summary>
    public string[] rules = [];

    /// <summary>The points for a victory and for a defeat.</summary>
    [Limits(0, 1_000_000)] public required int win;
    [Limits(0, 1_000_000)] public required int defeat;

    /// <summary>A victory in less time than this brings another point for every <see cref="secondsPerPoint"/> seconds that are left.</summary>
    [Limits(0, 1_000_000)] public required int fastSeconds;
    [NotEmpty] public required int secondsPerPoint;

    /// <summary>The contest of each day.</summary>
    public required Contest daily;

    /// <summary>The score of a player in a match. There is no bonus for a fast victory if somebody has given up or left.</summary>
    internal int GetScore(HistoryItem match, HistoryItem.Player ownResult)
    {
        if (!ownResult.win) return defeat;
        return Array.Exists(match.players!, People.RewardEligibility.HasLeft) ? win : win + GetBonus((int)(match.GetTime() / 1000));
    }

    /// <summary>The score of a computer player in a match. The time of a victory is random.</summary>
    internal int GetScore(Random chance, bool won) => won ? win + GetBonus(chance.Next(fastSeconds * 2 / 5, fastSeconds * 6 / 5)) : defeat;

    /// <summary>The total score of a day's best battles.</summary>
    public int Sum(IEnumerable<int> scores) => scores.OrderDescending().Take(best).Sum();

    private int GetBonus(int seconds) => Math.Max(0, fastSeconds - seconds) / secondsPerPoint;
}
