using System.Diagnostics;
using System.Runtime.InteropServices;
using KX.Engine;

namespace Desktop;

/// <summary>
/// Handles a second start of the game while it runs. Two processes would overwrite each other's saved data, and at the very first start each would
/// create a player.
/// </summary>
internal static class SecondStart
{
    /// <summary>A game needs some seconds to accept connections after its start, and to release its folder at its end.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    private const int AnyProcess = -1;

    /// <param name="folder">The player's data folder. Nothing in it may be read or created before this call.</param>
    /// <param name="link">The link that the player has followed, if any.</param>
    /// <returns>Whether a running game has taken over.</returns>
    /// <exception cref="SilentGameException"/>
    public static bool IsTakenOver(string folder, string? link)
    {
        var start = Stopwatch.GetTimestamp();
        while (!TryBegin(folder))
        {
            // on Windows, only the program that the user has just started may give away the foreground
            if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(AnyProcess);
            if (LinkDoor.TryHandOver(folder, link ?? "")) return true;
            if (Stopwatch.GetElapsedTime(start) > patience) throw new SilentGameException();
        }
        return false;
    }

    /// <summary>Claims the data folder. If it can't be written to, the game may run twice, since nothing is saved anyway.</summary>
    private static bool TryBegin(string folder)
    {
        try
        {
            if (FolderClaim.TryTake(folder) is not { } claim) return false;
            AppDomain.CurrentDomain.ProcessExit += (_, _) => claim.Dispose();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    [DllImport("user32")]
    private static extern bool AllowSetForegroundWindow(int process);
}

/// <summary>The game already runs, but doesn't respond.</summary>
public sealed class SilentGameException() : TimeoutException("it runs already, and that one doesn't answer. End it first.")
{
    public readonly string russian = "она уже запущена, но не отвечает. Сначала закрой её.";
}
