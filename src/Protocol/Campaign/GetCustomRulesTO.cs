namespace VL2.ServerApi;

/// <summary>Request for the custom-rules challenges; carries nothing of its own.</summary>
public sealed class GetCustomRulesTO : ModelTO;
