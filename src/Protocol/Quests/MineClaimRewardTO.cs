namespace VL2.ServerApi;

public sealed class MineClaimRewardTO : ModelTO
{
    public int mineId;
}
