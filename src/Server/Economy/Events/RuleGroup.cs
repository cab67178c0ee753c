using VL2.Database.Values;
using VL2.Gameplay.Modules.Mods;

namespace Server.Economy;

/// <summary>
/// Sets of rules for the battles of an event. Each player uses one after the other, and gets a final reward for winning with all of them.
/// </summary>
public sealed class RuleGroup
{
    /// <summary>The folder with the records of all groups, which contain their names and texts.</summary>
    public const string Folder = "rules/groups/";

    public required string name;

    /// <summary>The sets of rules. New ones must be added at the end, since players' documents know them by their index.</summary>
    [NotEmpty] public required Challenge[] challenges;

    /// <summary>The reward for winning with all sets of rules.</summary>
    public required Reward reward;

    /// <summary>With how many lives a player starts. Each defeat costs one. 0 if defeats don't matter.</summary>
    [Limits(0, 1000)] public int lives;

    /// <summary>How much gold the final reward includes for each life that is left.</summary>
    [Limits(0, 1_000_000)] public int lifeGold;

    public sealed class Challenge
    {
        /// <summary>The set of rules, by the name of its file in content/data/rules/upside-down.</summary>
        public required string rules;

        /// <summary>The reward for the first victory.</summary>
        public required Reward reward;

        /// <summary>
        /// The rewards for further victories with the same rules, in order. The next set of rules comes after all of these victories.
        /// </summary>
        public Reward[] further = [];

        /// <summary>
        /// The numbers of the heroes who can fight by these rules; empty for all. Players who have none of these heroes can use any.
        /// </summary>
        public int[] heroes = [];

        /// <summary>The number of the map for these battles; 0 for any.</summary>
        public int map;

        /// <summary>The ways in which these battles can be won.</summary>
        public ModType mode = ModType.Any;

        /// <summary>The rewards of all victories that a player needs with these rules.</summary>
        public Reward[] steps => [reward, .. further];
    }
}
