namespace VL2.ServerApi;

/// <summary>What a client's match looked like at the start of a tick.</summary>
public sealed class StateData : ModelTO
{
    public long tick;
    public int hash;
}
