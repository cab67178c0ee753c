using VL2.Database;

namespace VL2.User;

/// <summary>A developer's switches for the connection to the servers.</summary>
public sealed class SettingsBoard : DatabaseItem<SettingsBoard>
{
    public bool inEmulator;

    public bool realMatch = true;
    public bool logTcp;

    /// <summary>Let messages of the match server arrive <see cref="delayMs"/> later.</summary>
    public bool delayTcp;
    public int delayMs;
}
