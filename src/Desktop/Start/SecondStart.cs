using System.Diagnostics;
using System.Runtime.InteropServices;
using KX.Engine;

namespace Desktop;

/// <summary>
/// Whoever starts the game while it runs gets the one that is there. Two of them would each write their own list of what is saved, and at the
/// first start make a player each.
/// </summary>
internal static class SecondStart
{
    /// <summary>A game that has just been started takes some seconds to open its door, and one that ends to let go of its folder.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    private const int AnyProcess = -1;

    /// <param name="folder">That of the player's things. Nothing in it may be read or made before.</param>
    /// <param name="link">What the player wants to see, if they have followed one.</param>
    /// <returns>Whether a game that was there has come forward.</returns>
    /// <exception cref="SilentGameException"/>
    public static bool IsTakenOver(string folder, string? link)
    {
        var start = Stopwatch.GetTimestamp();
        while (!TryBegin(folder))
        {
            // there only what the player has just started may come forward by itself
            if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(AnyProcess);
            if (LinkDoor.TryHandOver(folder, link ?? "")) return true;
            if (Stopwatch.GetElapsedTime(start) > patience) throw new SilentGameException();
        }
        return false;
    }

    /// <summary>A game that may not write there loses nothing by a second window, since nothing is saved.</summary>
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

/// <summary>The game runs already, and that one doesn't answer.</summary>
public sealed class SilentGameException() : TimeoutException("it runs already, and that one doesn't answer. End it first.")
{
    public readonly string russian = "она уже запущена, но не отвечает. Сначала закрой её.";
}
