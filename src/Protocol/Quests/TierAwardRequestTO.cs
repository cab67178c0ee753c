namespace VL2.ServerApi;

public sealed class TierAwardRequestTO : ModelTO
{
    public int tierId;
}
