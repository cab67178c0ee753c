namespace VL2.ServerApi;

/// <summary>A profile request without members.</summary>
public sealed class ProfileTO : ModelTO;
