namespace VL2.ServerApi;

/// <summary>How strong the computer players are whom somebody would meet, and levels to borrow against them.</summary>
public sealed class OpponentInfoResponseTO : ModelTO
{
    /// <summary>The hero has borrowed levels that wait for a battle.</summary>
    public bool boosted;
    public int opponentMaxLevel;

    /// <summary>To which the hero can be raised for one battle; 0 if they don't need it.</summary>
    public int raiseLevel;

    /// <summary>Nothing if it is free today.</summary>
    public CostTO[]? cost;
}
