using VL2.Database;
using VL2.Managers.Multiplayer;

namespace Server.Economy;

/// <summary>Matches that there are only while an event runs, with rules of their own.</summary>
public sealed class EventBattle : Row
{
    /// <summary>There lie all sets of rules that turn a battle upside down.</summary>
    public const string Folder = "rules/upside-down/";

    /// <summary>The kind of matches whose maps, seats and ways to win they have.</summary>
    public BattleType like = BattleType.FFA1x1;

    /// <summary>What is different, by the names of files in content/data/rules/upside-down.</summary>
    public string[] rules = [];

    /// <summary>What a battle costs, in tokens of the event.</summary>
    public int tokens;

    /// <summary>What one brings for the event, beside what every match does.</summary>
    public MatchPoints? points;

    /// <summary>Nobody is ahead by what they have gathered: all heroes have the same level, and the best cards.</summary>
    public bool isEqual;

    /// <summary>The numbers by which matches know what is different.</summary>
    /// <param name="next">What changes from battle to battle. It is told first; 0 if nothing does.</param>
    internal int[] FindRules(MatchRecords records, int next)
        => [.. next == 0 ? Array.Empty<int>() : [next], .. rules.Select(name => FindRules(records, name))];

    internal static int FindRules(MatchRecords records, string name)
        => records.Get<CustomRulesInfo>(rule => rule.name == Folder + name).First().clientId;
}
