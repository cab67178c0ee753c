namespace VL2.ServerApi;

/// <summary>Hero upgrade table.</summary>
public sealed class CraftDataTO : ModelTO
{
    public ItemTO[]? heroes;

    public class ItemTO : ModelTO
    {
        public int level;
        public int cards;
        public int gold;
        public int exp;
    }
}

/// <summary>Skill-card upgrade table by rarity.</summary>
public sealed class CraftDataSkillsTO : ModelTO
{
    public RarityTO[]? items;

    public sealed class RarityTO : ModelTO
    {
        public byte rarity;
        public ItemTO[]? up;
    }

    public class ItemTO : ModelTO
    {
        public int cards;
        public int gold;
        public int runes;
    }
}

/// <summary>Request to upgrade a skill card.</summary>
public sealed class CraftSkillTO : ModelTO
{
    public long skillId;
    public int level;
}
