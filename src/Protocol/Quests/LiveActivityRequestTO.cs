namespace VL2.ServerApi;

/// <summary>Request for the live activities; carries nothing of its own.</summary>
public sealed class LiveActivityRequestTO : ModelTO;
