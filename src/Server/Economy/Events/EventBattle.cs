using VL2.Database;
using VL2.Database.Values;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;

namespace Server.Economy;

/// <summary>The battles of an event, with rules of their own.</summary>
public sealed class EventBattle
{
    /// <summary>The folder with the special rules for event battles.</summary>
    public const string Folder = "rules/upside-down/";

    /// <summary>The type of matches from which the battles take their maps, seats and ways to win.</summary>
    public BattleType like = BattleType.FFA1x1;

    /// <summary>The special rules of the battles, by the names of their files in content/data/rules/upside-down.</summary>
    public string[] rules = [];

    /// <summary>What a battle costs, in tokens of the event.</summary>
    public int tokens;

    /// <summary>The points that a battle brings in addition to those of <see cref="Event.matches"/>.</summary>
    public MatchPoints? points;

    /// <summary>Whether all heroes have the same level, and all cards their highest one, so that nobody is ahead by their progress.</summary>
    public bool isEqual;

    /// <summary>The numbers by which matches know the special rules of a battle.</summary>
    /// <param name="next">
    /// The number of the rules that a <see cref="RuleGroup"/> or a <see cref="Tournament"/> adds for the next battle; 0 for none.
    /// </param>
    internal int[] FindRules(MatchRecords records, int next)
        => [.. next == 0 ? Array.Empty<int>() : [next], .. rules.Select(name => FindRules(records, name))];

    internal static int FindRules(MatchRecords records, string name)
        => records.Get<CustomRulesInfo>(rule => rule.name == Folder + name).First().clientId;
}

/// <summary>Cards from the event that players can take into its battles. <see cref="Boosters"/> lists them.</summary>
public sealed class EventBoosters
{
    /// <summary>How many points of the event it takes to get the next booster.</summary>
    [NotEmpty] public required int points;

    /// <summary>How many boosters a player can take into a battle, in addition to the cards of the hero.</summary>
    [Limits(0, SkillsModule.MaxBoosters)] public required int slots;
}
