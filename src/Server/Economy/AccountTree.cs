using Server.People;
using VL2.Database;

namespace Server.Economy;

/// <summary>The player's own tree of skills. Each of its tiers opens when the one before is complete.</summary>
public sealed class AccountTree
{
    /// <summary>One follows the other, and each has skills of its own.</summary>
    public required Branch[] branches;

    /// <summary>Those of all branches, in the order in which they open.</summary>
    internal Part[] parts => field ??=
        [.. branches.SelectMany(branch => branch.tiers.Select((tier, index) => new Part(branch.skills, index + 1, tier)))];

    /// <summary>What all of it costs.</summary>
    public int runes => parts.Sum(part => part.skills.Length * part.tier.runes);

    /// <summary>How many levels of a skill are for sale.</summary>
    internal int CountLevels(PassiveSkill name)
        => branches.Where(branch => Array.Exists(branch.skills, skill => skill.name == name)).Sum(branch => branch.tiers.Length);

    /// <summary>Some skills, of which each tier sells one level.</summary>
    public sealed class Branch
    {
        public required Skill[] skills;
        public required Tier[] tiers;
    }

    public sealed class Skill
    {
        /// <summary>What it does stands in its <see cref="PassiveSkillInfo"/>.</summary>
        public required PassiveSkill name;

        /// <summary>In each tier it opens when one of these has been learned there. Without any it is open from the start.</summary>
        public PassiveSkill[] after = [];
    }

    public sealed class Tier
    {
        /// <summary>For one level of one skill.</summary>
        public required int runes;
        public int gold;

        /// <summary>For all of them.</summary>
        [NeverNone] public required Reward reward;

        internal Price price => [new Runes { count = runes }, new Gold { count = gold }];
    }

    /// <param name="level">Of each of its skills, from 1.</param>
    internal sealed record Part(Skill[] skills, int level, Tier tier)
    {
        /// <summary>Those to which a skill leads.</summary>
        public IEnumerable<Skill> GetNext(Skill skill) => skills.Where(next => next.after.Contains(skill.name));

        public int CountLearned(SkillTree tree) => skills.Count(skill => tree.levels[(int)skill.name] >= level);
    }
}
