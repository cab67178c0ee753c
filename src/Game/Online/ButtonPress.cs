using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The player's press on a button that gets or buys something.</summary>
/// <param name="price">The price that the player has read on the button: they never pay more. Null if it names none.</param>
public sealed record ButtonPress(CostTO[]? price);
