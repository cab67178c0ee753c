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
