namespace VL2.ServerApi;

/// <summary>What an error says about the work on a server, in its <see cref="Error.obj"/>.</summary>
public sealed class MaintenanceData
{
    /// <summary>Seconds until it is done; 0 if nobody knows.</summary>
    public long maintenanceTime;

    /// <summary>A text for the players; or the key of one.</summary>
    public string? maintenanceMessage;
    public string? maintenanceMessageKey;

    /// <summary>The same text by languages, such as "en". Older games show the one above.</summary>
    public Dictionary<string, string>? messages;
}
