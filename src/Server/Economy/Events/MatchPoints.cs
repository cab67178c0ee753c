using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace Server.Economy;

/// <summary>The points and tokens that a match brings for an event.</summary>
public sealed class MatchPoints
{
    [Limits(0, 1_000_000)] public int win;
    [Limits(0, 1_000_000)] public int defeat;

    /// <summary>How many more points a victory brings with the event's pass.</summary>
    [Limits(0, 1_000_000)] public int passWin;

    /// <summary>How many tokens of the event a victory brings.</summary>
    [Limits(0, 1_000_000)] public int tokens;

    /// <summary>How many more tokens a victory brings with the event's pass.</summary>
    [Limits(0, 1_000_000)] public int passTokens;

    /// <summary>How many more points the first victory with each hero brings during the event.</summary>
    [Limits(0, 1_000_000)] public int newWinner;

    /// <summary>
    /// Statistics of a match whose values are added to the points. A quest goal must have the same statistics, since its text describes them to
    /// players.
    /// </summary>
    public PlayerStatistic.Key[] counts = [];

    /// <summary>The type of matches that count; null for all. "Surprise me" matches that are won in the same way count, too.</summary>
    public BattleType? kind;

    internal int GetWin(bool hasPass) => hasPass ? win + passWin : win;

    internal int GetTokens(bool hasPass) => hasPass ? tokens + passTokens : tokens;

    /// <summary>Estimates what a match brings, for the computer players of a contest.</summary>
    internal int Guess(Random chance, bool won, Quests quests)
    {
        var points = won ? win : defeat;
        var goal = quests.FindGoal(counts);
        return goal < 0 ? points : points + (int)(quests.goals[goal].perMatch * (0.5 + chance.NextDouble()));
    }
}
