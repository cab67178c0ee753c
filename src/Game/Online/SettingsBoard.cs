using VL2.Database;

namespace VL2.Online;

/// <summary>A developer's switches for the connection to the servers.</summary>
public sealed class SettingsBoard : DatabaseItem<SettingsBoard>
{
    /// <summary>Whether the log shows what the game and its servers say to each other, as far as it isn't secret.</summary>
    public bool logTcp;
}
