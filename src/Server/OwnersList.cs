using System.Text;
using KX.Engine;
using Server.People;

namespace Server;

/// <summary>
/// A file in which whoever runs this server writes about people, one on each line, beginning with their name. It can be changed at any time. Behind
/// what stands there the server writes their number, so that another name doesn't make them somebody else.
/// </summary>
/// <param name="file">The file; there may be none.</param>
public abstract class OwnersList(string? file)
{
    /// <summary>How many milliseconds pass until it looks again.</summary>
    private const int Pause = 1000;

    private readonly Lock access = new();
    private DateTime readTime;
    private long nextLook;

    /// <summary>Whether the owner has heard that it can't be read.</summary>
    private bool isFaulty;

    /// <summary>Looks by itself again and again. Whoever only plays calls nothing for a long time, and nobody else may be there.</summary>
    internal async Task Watch(Everybody all, CancellationToken end)
    {
        while (file != null && !end.IsCancellationRequested)
        {
            Look(all);
            await Task.Delay(Pause, end).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    /// <summary>Reads the file if it's another one than the last time.</summary>
    private protected void Look(Everybody all)
    {
        if (file == null || Environment.TickCount64 < Interlocked.Read(ref nextLook)) return;
        if (!access.TryEnter()) return; // somebody looks already, which can take as long as the database is away
        try
        {
            if (Environment.TickCount64 < nextLook) return;
            Interlocked.Exchange(ref nextLook, Environment.TickCount64 + Pause);
            if (File.GetLastWriteTimeUtc(file) == readTime) return; // a file that is missing has a time, too
            if (Read(file, all) is not { } lines) return; // the next look tries it again
            Take(lines);
        }
        finally
        {
            access.Exit();
        }
    }

    /// <returns>The line with what the server writes behind it, or the same line if it names nobody whom the server knows.</returns>
    private protected abstract string Sign(string line, Everybody all);

    /// <summary>Tells the owner what is wrong with a line. Null if it counts.</summary>
    private protected abstract string? Explain(string line);

    /// <summary>Takes over the lines of the file. These count from now on, and no others.</summary>
    private protected abstract void Take(string[] lines);

    /// <summary>The lines of the file, signed.</summary>
    /// <returns>Null while that isn't possible, also because the database is away which knows their numbers.</returns>
    private string[]? Read(string file, Everybody all)
    {
        try
        {
            var written = File.GetLastWriteTimeUtc(file);
            var lines = File.Exists(file) ? File.ReadAllLines(file) : [];
            var signed = Array.ConvertAll(lines, line => Sign(line, all));
            if (File.GetLastWriteTimeUtc(file) != written) return null; // the owner has written more meanwhile, which mustn't get lost
            if (!signed.SequenceEqual(lines))
            {
                SafeFile.Write(file, Encoding.UTF8.GetBytes(string.Join(Environment.NewLine, [.. signed, ""])));
                written = File.GetLastWriteTimeUtc(file);
            }
            foreach (var line in signed.Where(line => line.Trim() != ""))
                if (Explain(line.Trim()) is { } fault) Log.Warning($"{file}: {fault}");
            (readTime, isFaulty) = (written, false); // what the owner writes from here on is for the next look
            return signed;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!isFaulty) Log.Warning($"{file} can't be read: {error.Message}");
            isFaulty = true;
            return null;
        }
    }
}
