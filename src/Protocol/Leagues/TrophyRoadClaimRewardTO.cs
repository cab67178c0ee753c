/*
 * Returns what a claimed reward has brought, one entry per drop.
 */
namespace VL2.ServerApi;

public sealed class TrophyRoadClaimRewardTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
