namespace VL2.ServerApi;

/// <summary>Answer of buying a hero charge; carries nothing of its own.</summary>
public sealed class ChargeResponseTO : ModelTO;
