using KX.Engine;
using VL2.Managers;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Filters the log, and sends logged exceptions to the server.</summary>
[Topic("log")]
internal sealed class LogTopic
{
    private LogLevel filter = Log.lowest ?? LogLevel.Debug;

    /// <summary>
    /// Sends the type and the place in the code of each logged exception to the server. Messages are left out, because they can contain personal
    /// names.
    /// </summary>
    [Command("Send all log to server")]
    public string Send()
    {
        AnalyticsManager.SendEvent("log", ("version", $"{ProductInfo.Release}"), ("faults", string.Join('\n', BugReportManager.instance.errors)));
        return "Sent";
    }

    [Command("Prints current log state")]
    public string State() => Log.lowest is { } lowest ? $"Status: {lowest}" : "Disabled";

    [Command("Enables Log")]
    public void Enable() => Log.lowest = filter;

    [Command("Disables Log")]
    public void Disable() => Log.lowest = null;

    [Command("Filters Logs")]
    public void SetFilter(LogLevel filter)
    {
        this.filter = filter;
        if (Log.lowest != null) Enable();
    }
}
