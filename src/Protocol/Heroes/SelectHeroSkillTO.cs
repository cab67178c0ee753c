namespace VL2.ServerApi;

public sealed class SelectHeroSkillTO : ModelTO
{
    public long heroId;
    public int talentId;
    public int slot;
    public long skillId;
}
