namespace VL2.ServerApi;

public sealed class CraftPassiveSkillTO : ModelTO
{
    public int heroId;
    public int skillId;
    public int skillLevel;
}
