using System.Diagnostics;
using KX.Engine;

namespace Desktop;

/// <summary>Logs the time since the start of the program.</summary>
internal static class StartTime
{
    public static void LogStep(string what)
    {
        using var process = Process.GetCurrentProcess();
        Log.Debug($"{what} {(DateTime.UtcNow - process.StartTime.ToUniversalTime()).TotalMilliseconds:0} ms after the start");
    }
}
