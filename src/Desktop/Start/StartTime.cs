using System.Diagnostics;
using KX.Engine;

namespace Desktop;

/// <summary>Notes in the log how long the player has waited for something since the program was started.</summary>
internal static class StartTime
{
    public static void Tell(string what)
    {
        using var process = Process.GetCurrentProcess();
        Log.Debug($"{what} {(DateTime.UtcNow - process.StartTime.ToUniversalTime()).TotalMilliseconds:0} ms after the start");
    }
}
