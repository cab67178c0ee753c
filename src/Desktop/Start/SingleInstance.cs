using System.Diagnostics;
using System.Runtime.InteropServices;
using KX.Engine;

namespace Desktop;

/// <summary>Prevents two processes of the game from using the same data folder. Otherwise, they would overwrite each other's saved data.</summary>
internal static class SingleInstance
{
    /// <summary>How long to wait for a running game that doesn't respond. It may still be starting, or about to end.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(30);

    private const int AnyProcess = -1;

    /// <param name="folder">The player's data folder. Nothing in it may be read or created before this call.</param>
    /// <param name="link">The link that the player has followed, if any.</param>
    /// <returns>Whether another process already runs the game, so that this one has to end.</returns>
    /// <exception cref="GameNotRespondingException"/>
    public static bool TryActivateRunning(string folder, string? link)
    {
        var start = Stopwatch.GetTimestamp();
        while (!TryClaim(folder))
        {
            // on Windows, the running game can come to the foreground only if the process that the user has just started allows it
            if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(AnyProcess);
            if (LinkPipe.TrySend(folder, link ?? "")) return true;
            if (Stopwatch.GetElapsedTime(start) > timeout) throw new GameNotRespondingException();
        }
        return false;
    }

    /// <summary>Claims the data folder. If it can't be written to, the game may run twice, since nothing is saved anyway.</summary>
    private static bool TryClaim(string folder)
    {
        try
        {
            if (FolderLock.TryAcquire(folder) is not { } folderLock) return false;
            AppDomain.CurrentDomain.ProcessExit += (_, _) => folderLock.Dispose();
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
public sealed class GameNotRespondingException() : TimeoutException("it is already running, but doesn't respond. End it first.")
{
    public readonly string russian = "она уже запущена, но не отвечает. Сначала закрой её.";
}
