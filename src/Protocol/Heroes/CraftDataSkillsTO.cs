namespace VL2.ServerApi;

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
