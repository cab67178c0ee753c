using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>Passive-skill trees: the general tree and one per hero.</summary>
public sealed class PassiveSkillsTO : ModelTO
{
    public PassiveSkillTO? generalSkillTree;
    public Item[]? heroes;

    public sealed class Item
    {
        public int heroId;
        public PassiveSkillTO? skillTree;
    }
}

/// <summary>One passive-skill tree.</summary>
public sealed class PassiveSkillTO : ModelTO
{
    public Skill[]? skills;
    public Graph[]? graphs;

    public sealed class Skill
    {
        public int id;
        public Up[]? ups;
    }

    public sealed class Up
    {
        public int gold;
        public int runes;
        public int skillPoints;
    }

    /// <summary>One tier of a tree.</summary>
    public sealed class Graph
    {
        public int tier;
        public int rewardGold;
        public int rewardRunes;
        public Chest? rewardChest;
        public CargoTO? reward;

        /// <summary>All rewards except the first.</summary>
        public CargoTO[]? more;
        public Node[]? nodes;

        public CargoTO[] rewards
        {
            get => RewardedTO.Join(reward, more);
            set => (reward, more) = RewardedTO.Split(value);
        }
    }

    public sealed class Node
    {
        public string? sl;
        public string[]? toSLs;
    }
}

public sealed class CraftPassiveSkillTO : ModelTO
{
    public int heroId;
    public int skillId;
    public int skillLevel;
}

public sealed class SkillPassiveTO : ModelTO
{
    public int skillId;
    public int level;
}
