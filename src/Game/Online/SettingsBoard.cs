using VL2.Database;

namespace VL2.Online;

/// <summary>A developer's switches for the connection to the servers.</summary>
public sealed class SettingsBoard : DatabaseItem<SettingsBoard>
{
    public bool logTcp;
}
