using KX.Engine;
using VL2.Managers;

namespace VL2.DeveloperConsole.Topics;

/// <summary>What is written to the log, here and in its file.</summary>
[Topic("log")]
internal sealed class LogTopic
{
    private LogLevel filter = Log.lowest ?? LogLevel.Debug;

    /// <summary>
    /// Sends the faults to the server: which there were, and where. Lines of the log aren't sent, since they can hold what people have written.
    /// </summary>
    [Command("Send all log to server")]
    public string Send()
    {
        AnalyticsManager.SendEvent("log", ("version", $"{ProductInfo.VERSION}"), ("faults", string.Join('\n', BugReportManager.instance.faults)));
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
