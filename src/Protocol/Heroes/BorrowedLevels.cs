namespace VL2.ServerApi;

/// <summary>Asks which computer players the player would meet if no people come.</summary>
public sealed class OpponentInfoTO : ModelTO
{
    public int heroId;

    /// <summary>The event whose battle the player wants; 0 for any other match.</summary>
    public int conditions;
}

/// <summary>The strength of these computer players, and the levels that a hero can borrow against them.</summary>
public sealed class OpponentInfoResponseTO : ModelTO
{
    /// <summary>The hero has borrowed levels that wait for a battle.</summary>
    public bool boosted;
    public int opponentMaxLevel;

    /// <summary>The level to which the hero can be raised for one battle; 0 if they don't need it.</summary>
    public int raiseLevel;

    /// <summary>Empty or null if it is free today.</summary>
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
