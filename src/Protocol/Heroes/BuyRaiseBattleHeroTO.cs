namespace VL2.ServerApi;

/// <summary>Request to buy the raise; carries nothing of its own.</summary>
public sealed class BuyRaiseBattleHeroTO : ModelTO;
