namespace VL2.ServerApi;

public sealed class ReplenishBoosterRequestTO : ModelTO
{
    public long boosterId;
}
