using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace Server.Economy;

/// <summary>What a match brings for an event: all that stands here is added up.</summary>
public sealed class MatchPoints
{
    [Limits(0, 1_000_000)] public int win;
    [Limits(0, 1_000_000)] public int defeat;

    /// <summary>How much more a victory brings whoever has the event's pass.</summary>
    [Limits(0, 1_000_000)] public int passWin;

    /// <summary>How many tokens of the event a victory brings.</summary>
    [Limits(0, 1_000_000)] public int tokens;

    /// <summary>How many more tokens a victory brings whoever has the event's pass.</summary>
    [Limits(0, 1_000_000)] public int passTokens;

    /// <summary>How much more each hero's first victory in the event brings.</summary>
    [Limits(0, 1_000_000)] public int newWinner;

    /// <summary>
    /// Things that somebody can do in a match, each for a point. A goal of quests has the same counts, and with it the words for them.
    /// </summary>
    public PlayerStatistic.Key[] counts = [];

    /// <summary>The only kind of matches that brings something, beside surprises that are won in its way. None if all do.</summary>
    public BattleType? kind;

    internal int GetWin(bool hasPass) => hasPass ? win + passWin : win;

    internal int GetTokens(bool hasPass) => hasPass ? tokens + passTokens : tokens;

    /// <summary>About what a match brings, for rivals who aren't people.</summary>
    internal int Guess(Random chance, bool won, Quests quests)
    {
        var points = won ? win : defeat;
        var goal = quests.FindGoal(counts);
        return goal < 0 ? points : points + (int)(quests.goals[goal].perMatch * (0.5 + chance.NextDouble()));
    }
}
