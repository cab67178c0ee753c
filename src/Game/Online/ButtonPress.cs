using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The player has pressed a button that gets or buys something.</summary>
/// <param name="price">What they have read on it: they never pay more. Null if it names no price.</param>
public sealed record ButtonPress(CostTO[]? price);
