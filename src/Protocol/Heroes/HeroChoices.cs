namespace VL2.ServerApi;

public sealed class SelectHeroTalentTO : ModelTO
{
    public long heroId;
    public int talentId;
}

public sealed class SelectHeroSkillTO : ModelTO
{
    public long heroId;
    public int talentId;
    public int slot;
    public long skillId;
}

public sealed class UnequipHeroSkillTO : ModelTO
{
    public long heroId;
    public int talentId;
    public int slot;
}

public sealed class HeroSkillsSelectedTO : ModelTO
{
    public long heroId;
    public int talentId;
    public long[]? skills;
}

public sealed class SetSkinTO : ModelTO
{
    public int heroId;
    public int skinIndex;
}

public sealed class SetEmotionTO : ModelTO
{
    public int heroId;
    public int slotId;
    public int emotionId;
}
