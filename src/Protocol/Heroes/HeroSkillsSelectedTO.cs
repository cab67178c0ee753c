namespace VL2.ServerApi;

public sealed class HeroSkillsSelectedTO : ModelTO
{
    public long heroId;
    public int talentId;
    public long[]? skills;
}
