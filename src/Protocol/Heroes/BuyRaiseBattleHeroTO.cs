namespace VL2.ServerApi;

/// <summary>Borrows the levels that a hero lacks, for one battle.</summary>
public sealed class BuyRaiseBattleHeroTO : ModelTO
{
    public int heroId;
}
