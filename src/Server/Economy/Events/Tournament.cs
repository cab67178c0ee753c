using static VL2.ServerApi.HistoryListTO;

namespace Server.Economy;

/// <summary>Each day some battles of the event count, and of these only the best ones.</summary>
public sealed class Tournament
{
    public required int battles;
    public required int best;

    /// <summary>Each day has the next of these sets of rules, beside those of the event's battle.</summary>
    public string[] rules = [];

    /// <summary>What a battle brings.</summary>
    public required int win;
    public required int defeat;

    /// <summary>Whoever wins sooner than this gets a point more for so many seconds.</summary>
    public required int fastSeconds;
    [NeverNone] public required int secondsPerPoint;

    /// <summary>Each day has places of its own.</summary>
    public required Contest daily;

    /// <summary>Who was let win by somebody who has gone isn't fast.</summary>
    internal int GetScore(HistoryItem match, HistoryItem.Player own)
        => own.win ? win + (Array.Exists(match.players!, People.FairPlay.HasLeft) ? 0 : GetBonus((int)(match.GetTime() / 1000))) : defeat;

    /// <summary>For rivals who aren't people.</summary>
    internal int GetScore(Random chance, bool won) => won ? win + GetBonus(chance.Next(fastSeconds * 2 / 5, fastSeconds * 6 / 5)) : defeat;

    /// <summary>What the best ones bring together.</summary>
    public int Sum(IEnumerable<int> scores) => scores.OrderDescending().Take(best).Sum();

    private int GetBonus(int seconds) => Math.Max(0, fastSeconds - seconds) / secondsPerPoint;
}
