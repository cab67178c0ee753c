namespace VL2.ServerApi;

public sealed class SelectHeroTalentTO : ModelTO
{
    public long heroId;
    public int talentId;
}
