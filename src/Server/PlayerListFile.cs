using System.Text;
using KX.Engine;
using Server.People;

namespace Server;

/// <summary>
/// A file in which the owner of the server lists players. Each line begins with a player's name. The server appends the player's number, so that the
/// line still means the same player after a renaming.
/// </summary>
/// <param name="file">The file; null for none.</param>
public abstract class PlayerListFile(string? file)
{
    /// <summary>How many milliseconds pass between two checks of the file.</summary>
    private const int Pause = 1000;

    private readonly Lock mutex = new();
    private DateTime readTime;
    private long nextCheck;

    /// <summary>Whether it was logged that the file can't be read.</summary>
    private bool isErrorLogged;

    /// <summary>Checks the file regularly, even while no client makes a call.</summary>
    internal async Task Watch(PlayerRepository all, CancellationToken end)
    {
        while (file != null && !end.IsCancellationRequested)
        {
            Reload(all);
            await Task.Delay(Pause, end).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    /// <summary>Reads the file if it has changed.</summary>
    private protected void Reload(PlayerRepository all)
    {
        if (file == null || Environment.TickCount64 < Interlocked.Read(ref nextCheck)) return;
        if (!mutex.TryEnter()) return; // another thread reads the file, which can take long while the database is unavailable
        try
        {
            if (Environment.TickCount64 < nextCheck) return;
            Interlocked.Exchange(ref nextCheck, Environment.TickCount64 + Pause);
            if (File.GetLastWriteTimeUtc(file) == readTime) return; // a missing file has a fixed time, so its deletion is noticed, too
            if (Read(file, all) is not { } lines) return; // the next check tries again
            Take(lines);
        }
        finally
        {
            mutex.Exit();
        }
    }

    /// <returns>The line, with what the server can append to it, such as the player's number.</returns>
    private protected abstract string Sign(string line, PlayerRepository all);

    /// <summary>Describes what is wrong with a line. Null if it is valid.</summary>
    private protected abstract string? FindError(string line);

    /// <summary>Replaces the current list by the lines of the file.</summary>
    private protected abstract void Take(string[] lines);

    /// <summary>Reads the lines of the file, and appends the players' numbers.</summary>
    /// <returns>The lines; null if the file has to be read again later.</returns>
    private string[]? Read(string file, PlayerRepository all)
    {
        try
        {
            var written = File.GetLastWriteTimeUtc(file);
            var lines = File.Exists(file) ? File.ReadAllLines(file) : [];
            var signed = Array.ConvertAll(lines, line => Sign(line, all));
            if (File.GetLastWriteTimeUtc(file) != written) return null; // the owner has changed the file meanwhile, which mustn't be overwritten
            if (!signed.SequenceEqual(lines))
            {
                AtomicFile.Write(file, Encoding.UTF8.GetBytes(string.Join(Environment.NewLine, [.. signed, ""])));
                written = File.GetLastWriteTimeUtc(file);
            }
            foreach (var line in signed.Where(line => line.Trim() != ""))
                if (FindError(line.Trim()) is { } error) Log.Warning($"{file}: {error}");
            (readTime, isErrorLogged) = (written, false); // if the owner has changed the file since then, the next check reads it again
            return signed;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!isErrorLogged) Log.Warning($"{file} can't be read: {error.Message}");
            isErrorLogged = true;
            return null;
        }
    }
}
