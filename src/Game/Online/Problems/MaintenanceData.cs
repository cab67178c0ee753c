using VL2.ServerApi;

namespace VL2.Online;

/// <summary>What an error says about the work on a server, in its <see cref="Error.obj"/>.</summary>
public sealed class MaintenanceData
{
    /// <summary>Seconds until it is done; 0 if nobody knows.</summary>
    public long maintenanceTime;

    /// <summary>A text for the players; or the key of one.</summary>
    public string? maintenanceMessage;
    public string? maintenanceMessageKey;
}
