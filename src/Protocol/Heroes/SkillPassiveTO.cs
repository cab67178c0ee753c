namespace VL2.ServerApi;

public sealed class SkillPassiveTO : ModelTO
{
    public int skillId;
    public int level;
}
