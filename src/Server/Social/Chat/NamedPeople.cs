using System.Globalization;
using System.Text;
using KX.Engine;
using Server.People;
using Server.Store;

namespace Server.Social;

/// <summary>
/// People whom whoever runs this server has written into a file, one on each line. It can be changed at any time. Behind each name the server writes
/// their number, so that another name doesn't help them.
/// </summary>
/// <param name="file">There may be none.</param>
public sealed class NamedPeople(string? file = null)
{
    /// <summary>Milliseconds until it looks again.</summary>
    private const int Pause = 1000;

    private readonly Lock access = new();
    private volatile HashSet<long> people = [];
    private DateTime readTime;
    private long nextLook;

    /// <summary>The owner has heard that it can't be read.</summary>
    private bool isFaulty;

    /// <summary>Somebody new stands there.</summary>
    internal event Action<long>? Added;

    internal bool Has(long person, Everybody all)
    {
        if (file != null && Environment.TickCount64 >= Interlocked.Read(ref nextLook)) Look(all);
        return people.Contains(person);
    }

    /// <summary>Looks by itself. Whoever only plays calls nothing for a long time, and nobody else may be there.</summary>
    internal async Task Watch(Everybody all, CancellationToken end)
    {
        while (file != null && !end.IsCancellationRequested)
        {
            Look(all);
            await Task.Delay(Pause, end).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    private void Look(Everybody all)
    {
        long[] added;
        if (!access.TryEnter()) return; // somebody looks already, which can take as long as the database is away
        try
        {
            if (Environment.TickCount64 < nextLook) return;
            Interlocked.Exchange(ref nextLook, Environment.TickCount64 + Pause);
            if (File.GetLastWriteTimeUtc(file!) == readTime) return; // without a file it's a time, too
            if (Read(all) is not { } named) return; // the next look tries it again
            var before = people;
            people = named;
            readTime = File.GetLastWriteTimeUtc(file!);
            added = [.. people.Except(before)];
        }
        finally
        {
            access.Exit();
        }
        foreach (var person in added) Added?.Invoke(person);
    }

    /// <returns>Null while that isn't possible, also because the database is away which knows their numbers.</returns>
    private HashSet<long>? Read(Everybody all)
    {
        try
        {
            if (!File.Exists(file)) return [];
            var written = File.GetLastWriteTimeUtc(file);
            var lines = File.ReadAllLines(file);
            var signed = Array.ConvertAll(lines,
                line => line.Contains('#') || all.Find(Key.OfName(line.Trim())).GetNow() is not { } id ? line : $"{line.Trim()} #{id}");
            if (File.GetLastWriteTimeUtc(file) != written) return null; // the owner has written more meanwhile, which mustn't get lost
            if (!signed.SequenceEqual(lines)) SafeFile.Write(file, Encoding.UTF8.GetBytes(string.Join(Environment.NewLine, [.. signed, ""])));
            foreach (var line in signed.Where(line => line.Trim() != "" && !line.Contains('#')))
                Log.Warning($"{file}: nobody is called \"{line.Trim()}\"");
            isFaulty = false;
            return [.. signed.Select(ReadNumber)];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!isFaulty) Log.Warning($"{file} can't be read: {error.Message}");
            isFaulty = true;
            return null;
        }
    }

    /// <summary>0, which nobody has, for names that nobody has yet.</summary>
    private static long ReadNumber(string line)
        => long.TryParse(line.AsSpan(line.LastIndexOf('#') + 1).Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out var number)
        && line.Contains('#') ? number : 0;
}
