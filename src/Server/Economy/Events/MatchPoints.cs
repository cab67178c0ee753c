using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace Server.Economy;

/// <summary>What a match brings for an event: all that stands here is added up.</summary>
public sealed class MatchPoints
{
    public int win;
    public int defeat;

    /// <summary>So much more a victory brings whoever has the event's pass.</summary>
    public int passWin;

    /// <summary>A victory also brings so many tokens of the event.</summary>
    public int tokens;

    /// <summary>And so many more to whoever has the event's pass.</summary>
    public int passTokens;

    /// <summary>Each hero's first victory in the event brings so much more.</summary>
    public int newWinner;

    /// <summary>Each of these things that somebody does is a point. A goal of quests has the same counts, and with it the words for them.</summary>
    public PlayerStatistic.Key[] counts = [];

    /// <summary>Matches of other kinds bring nothing. None if all count.</summary>
    public BattleType? kind;

    internal int GetWin(bool hasPass) => hasPass ? win + passWin : win;

    internal int GetTokens(bool hasPass) => hasPass ? tokens + passTokens : tokens;

    /// <summary>For rivals who aren't people: about what a match brings.</summary>
    internal int Guess(Random chance, bool won, Quests quests)
        => (won ? win : defeat)
        + (quests.FindGoal(counts) is var goal and >= 0 ? (int)(quests.goals[goal].perMatch * (0.5 + chance.NextDouble())) : 0);
}
