namespace VL2.ServerApi;

public sealed class HeroTrophyRoadClaimRewardRequestTO : ModelTO
{
    public int heroId;
    public int rank;
    public int[]? stepIndex;
    public bool withPass;
}

public sealed class HeroTrophyRoadClaimRewardTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
