using VL2.Database;

namespace VL2.Online;

/// <summary>Developers' options for the connection to the servers.</summary>
public sealed class SettingsBoard : DatabaseItem<SettingsBoard>
{
    /// <summary>Whether to log the traffic between the game and its servers, except for contents that can be secret.</summary>
    public bool logTcp;
}
