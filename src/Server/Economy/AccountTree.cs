using VL2.Database;

namespace Server.Economy;

/// <summary>The player's own tree of skills. Each tier sells one level of all of them, and opens when the one before is complete.</summary>
public sealed class AccountTree
{
    public required Skill[] skills;
    public required Tier[] tiers;

    /// <summary>What all of it costs.</summary>
    public int runes => skills.Length * tiers.Sum(tier => tier.runes);

    /// <summary>Those to which a skill leads.</summary>
    public IEnumerable<Skill> GetNext(Skill skill) => skills.Where(next => next.after.Contains(skill.name));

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

        /// <summary>For all of them.</summary>
        public required Reward reward;
    }
}
