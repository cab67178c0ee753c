namespace VL2.ServerApi;

/// <summary>Offer to raise the player's hero level for a battle against a stronger opponent.</summary>
public sealed class OpponentInfoResponseTO : ModelTO
{
    public bool boosted;
    public int opponentMaxLevel;
    public int raiseLevel;
    public int raiseTimeout;
    public CostTO? cost;
}
