namespace VL2.ServerApi;

public sealed class HeroTrophyRoadClaimRewardTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
