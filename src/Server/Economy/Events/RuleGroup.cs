using VL2.Database.Values;
using VL2.Gameplay.Modules.Mods;

namespace Server.Economy;

/// <summary>
/// Sets of rules for the battle of an event. Somebody plays by one after the other, and each first victory brings something. What comes with the last
/// of these is for players who have won with all.
/// </summary>
public sealed class RuleGroup
{
    /// <summary>The folder with the names of all groups, and what they say.</summary>
    public const string Folder = "rules/groups/";

    public required string name;

    /// <summary>The sets of rules. New ones come last: people's documents count them.</summary>
    [NeverNone] public required Challenge[] challenges;

    /// <summary>What there is for players who have won with all of them.</summary>
    public required Reward reward;

    /// <summary>How many lives somebody begins with. Each defeat on the way costs one. 0 if it doesn't matter how often somebody loses.</summary>
    [Limits(0, 1000)] public int lives;

    /// <summary>How much gold comes with the last reward for each life that is left.</summary>
    [Limits(0, 1_000_000)] public int lifeGold;

    public sealed class Challenge
    {
        /// <inheritdoc cref="EventBattle.rules"/>
        public required string rules;

        /// <summary>What the first victory brings.</summary>
        public required Reward reward;

        /// <summary>What further victories by the same rules bring, one after the other. Only the last of them leads on.</summary>
        public Reward[] further = [];

        /// <summary>The heroes who can win it, by their numbers. Whoever has none of them leads whom they like. None if all can.</summary>
        public int[] heroes = [];

        /// <summary>The number of the map on which it is fought; 0 for any.</summary>
        public int map;

        /// <summary>The ways in which it can be won.</summary>
        public ModType mode = ModType.Any;

        /// <summary>What there is for each victory that somebody needs by these rules.</summary>
        public Reward[] steps => [reward, .. further];
    }
}
