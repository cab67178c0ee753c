namespace VL2.ServerApi;

/// <summary>Asks how strong the opponents would be if no people come and the player meets computer players.</summary>
public sealed class OpponentInfoTO : ModelTO
{
    public int heroId;

    /// <summary>The event whose battle the player wants; 0 for any other match.</summary>
    public int conditions;
}

/// <summary>The strength of the computer players whom the player would meet, and the levels that a hero can borrow against them.</summary>
public sealed class OpponentInfoResponseTO : ModelTO
{
    /// <summary>Whether the hero has borrowed levels that wait for a battle.</summary>
    public bool boosted;
    public int opponentMaxLevel;

    /// <summary>The level to which the hero can be raised for one battle; 0 if that isn't needed.</summary>
    public int raiseLevel;

    /// <summary>The price for borrowing the levels; empty if that is free.</summary>
    public CostTO[]? cost;
}

/// <summary>Borrows the levels that a hero lacks, for one battle.</summary>
public sealed class BuyRaiseBattleHeroTO : ModelTO
{
    public int heroId;
}

public sealed class BuyRaiseBattleHeroResponseTO : ModelTO
{
    public int newHeroLevel;
}
