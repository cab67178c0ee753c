namespace VL2.ServerApi;

/// <summary>Answer of the activation; carries nothing of its own.</summary>
public sealed class ActivatePromoCodeResponseTO : ModelTO;
