using VL2.Database;

namespace Server.Economy;

/// <summary>The player's own tree of skills. Each tier sells one level of all of them.</summary>
public sealed class AccountTree
{
    public required Skill[] skills;
    public required Tier[] tiers;

    public sealed class Skill
    {
        public required PassiveSkill name;

        /// <summary>What each level adds.</summary>
        public required int percent;
    }

    public sealed class Tier
    {
        /// <summary>For one level of one skill.</summary>
        public required int runes;

        /// <summary>For all of them.</summary>
        public required Reward reward;
    }
}
