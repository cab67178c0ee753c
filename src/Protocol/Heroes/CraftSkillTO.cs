namespace VL2.ServerApi;

/// <summary>Request to upgrade a skill card.</summary>
public sealed class CraftSkillTO : ModelTO
{
    public long skillId;
    public int level;
}
