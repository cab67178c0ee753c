using VL2.Database;
using VL2.Database.Values;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;

namespace Server.Economy;

/// <summary>Matches that there are only while an event runs, with rules of their own.</summary>
public sealed class EventBattle
{
    /// <summary>The folder of all sets of rules that turn a battle upside down.</summary>
    public const string Folder = "rules/upside-down/";

    /// <summary>The kind of matches whose maps, seats and ways to win its battles have.</summary>
    public BattleType like = BattleType.FFA1x1;

    /// <summary>What is different, by the names of files in content/data/rules/upside-down.</summary>
    public string[] rules = [];

    /// <summary>What a battle costs, in tokens of the event.</summary>
    public int tokens;

    /// <summary>What a battle brings for the event, beside what every match does.</summary>
    public MatchPoints? points;

    /// <summary>Whether all heroes have the same level, and the best cards: then nobody is ahead by what they have gathered.</summary>
    public bool isEqual;

    /// <summary>The numbers by which matches know what is different.</summary>
    /// <param name="next">What changes from battle to battle. It is told first; 0 if nothing does.</param>
    internal int[] FindRules(MatchRecords records, int next)
        => [.. next == 0 ? Array.Empty<int>() : [next], .. rules.Select(name => FindRules(records, name))];

    internal static int FindRules(MatchRecords records, string name)
        => records.Get<CustomRulesInfo>(rule => rule.name == Folder + name).First().clientId;
}

/// <summary>The event brings cards that people take along into its battle, each once. What they are stands in <see cref="Boosters"/>.</summary>
public sealed class EventBoosters
{
    /// <summary>How many points of the event bring the next booster.</summary>
    [NeverNone] public required int points;

    /// <summary>How many boosters come along into a battle, beside the cards of the hero.</summary>
    [Limits(0, SkillsModule.MostBoosters)] public required int slots;
}
