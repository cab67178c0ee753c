using VL2.Database.Values;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Economy;

/// <summary>Each day some battles of the event count, and of these only the best ones.</summary>
public sealed class Tournament
{
    public required int battles;
    public required int best;

    /// <summary>Sets of rules of which each day has the next one, beside those of the event's battle.</summary>
    public string[] rules = [];

    /// <summary>What a victory and a defeat bring.</summary>
    [Limits(0, 1_000_000)] public required int win;
    [Limits(0, 1_000_000)] public required int defeat;

    /// <summary>Whoever wins sooner than this gets more: a point for each <see cref="secondsPerPoint"/> that are left.</summary>
    [Limits(0, 1_000_000)] public required int fastSeconds;
    [NeverNone] public required int secondsPerPoint;

    /// <summary>The places of each day.</summary>
    public required Contest daily;

    /// <summary>What a match brings somebody. A victory over somebody who has left doesn't count as a fast one.</summary>
    internal int GetScore(HistoryItem match, HistoryItem.Player own)
    {
        if (!own.win) return defeat;
        return Array.Exists(match.players!, People.FairPlay.HasLeft) ? win : win + GetBonus((int)(match.GetTime() / 1000));
    }

    /// <summary>What a match brings a rival who isn't a person.</summary>
    internal int GetScore(Random chance, bool won) => won ? win + GetBonus(chance.Next(fastSeconds * 2 / 5, fastSeconds * 6 / 5)) : defeat;

    /// <summary>What the best battles of a day bring together.</summary>
    public int Sum(IEnumerable<int> scores) => scores.OrderDescending().Take(best).Sum();

    private int GetBonus(int seconds) => Math.Max(0, fastSeconds - seconds) / secondsPerPoint;
}
