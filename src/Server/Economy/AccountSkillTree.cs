using Server.People;
using VL2.Database;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>The skill tree of the player's account. Each of its tiers opens when the previous one is complete.</summary>
public sealed class AccountSkillTree
{
    /// <summary>The branches, which open one after the other. Each has its own skills.</summary>
    [NotEmpty] public required Branch[] branches;

    /// <summary>The tiers of all branches, in the order in which they open.</summary>
    internal SkillTier[] parts => field ??=
        [.. branches.SelectMany(branch => branch.tiers.Select((tier, index) => new SkillTier(branch.skills, index + 1, tier)))];

    /// <summary>The runes that the whole tree costs.</summary>
    public int runes => parts.Sum(skillTier => skillTier.skills.Length * skillTier.tier.runes);

    /// <summary>How many levels of a skill are for sale.</summary>
    internal int CountLevels(PassiveSkill name)
        => branches.Where(branch => Array.Exists(branch.skills, skill => skill.name == name)).Sum(branch => branch.tiers.Length);

    /// <summary>A group of skills. Each of its tiers sells the next level of these skills.</summary>
    public sealed class Branch
    {
        [NotEmpty] public required Skill[] skills;
        [NotEmpty] public required SkillTreeTier[] tiers;
    }

    public sealed class Skill
    {
        /// <summary>The skill, whose effect is described by its <see cref="PassiveSkillInfo"/>.</summary>
        public required PassiveSkill name;

        /// <summary>
        /// To learn this skill in a tier, the player must have learned one of these skills there. If the list is empty, no other skill is needed.
        /// </summary>
        public PassiveSkill[] after = [];
    }

    public sealed class SkillTreeTier
    {
        /// <summary>The runes that one level of one skill costs.</summary>
        [Limits(0, 10_000_000)] public required int runes;
        [Limits(0, 10_000_000)] public int gold;

        /// <summary>The reward for learning all skills of the tier.</summary>
        [NotEmpty] public required Reward reward;

        internal Price price => [new Runes { count = runes }, new Gold { count = gold }];
    }

    /// <summary>A tier with its skills.</summary>
    /// <param name="level">The level that the skills reach in this tier, from 1.</param>
    internal sealed record SkillTier(Skill[] skills, int level, SkillTreeTier tier)
    {
        /// <summary>The skills that open when a skill is learned.</summary>
        public IEnumerable<Skill> GetNext(Skill skill) => skills.Where(next => next.after.Contains(skill.name));

        public int CountLearned(SkillTreeProgress tree) => skills.Count(skill => tree.levels[(int)skill.name] >= level);
    }
}
