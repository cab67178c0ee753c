namespace VL2.ServerApi;

public sealed class UnequipHeroSkillTO : ModelTO
{
    public long heroId;
    public int talentId;
    public int slot;
}
