namespace VL2.ServerApi;

/// <summary>Request for the stored items; carries nothing of its own.</summary>
public sealed class UserInventoryStorageRequestTO : ModelTO;
