using KX.Engine;

namespace Server.Battles;

/// <summary>All running matches. Each is updated regularly, since some rules depend on time.</summary>
internal sealed class RunningMatches(TimeProvider time)
{
    private static readonly TimeSpan period = TimeSpan.FromMilliseconds(250);

    /// <summary>The approximate memory of a match with computer players, in bytes.</summary>
    private const long MemoryOfMatch = 10 << 20;

    /// <summary>All matches, in the order in which they began.</summary>
    private readonly List<RunningMatch> matches = [];

    /// <summary>Updates all matches regularly, while there are any.</summary>
    private readonly RepeatedWork timer = new(time, period);

    /// <summary>A monotonic clock, in milliseconds.</summary>
    public long now => time.GetMonotonicTime();

    /// <summary>
    /// The maximum number of matches with computer players. They may take only a third of the available memory, since the garbage collector also
    /// needs some.
    /// </summary>
    public int maxWithComputers { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 3 / MemoryOfMatch);

    public void Add(RunningMatch running)
    {
        lock (matches)
        {
            matches.Add(running);
            timer.Set(isNeeded: true, Update);
        }
    }

    public void Remove(RunningMatch running)
    {
        lock (matches)
        {
            matches.Remove(running);
            timer.Set(matches.Count > 0, Update);
        }
    }

    /// <summary>
    /// Called when a match has been opened. If there are too many matches with computer players, ends the latest ones from the address with the most
    /// of them. A limit for each account wouldn't help, since new accounts cost nothing.
    /// </summary>
    public void EndTooMany()
    {
        var costly = Array.FindAll(FindAll(), running => running.hasComputers);
        if (costly.Length <= maxWithComputers) return;
        var largest = costly.GroupBy(running => running.address).OrderBy(place => place.Count()).Last();
        foreach (var running in largest.TakeLast(costly.Length - maxWithComputers)) running.Abort();
    }

    public bool isEmpty => FindAll().Length == 0;

    /// <param name="match">The number of the match.</param>
    public RunningMatch? Find(long match) => Array.Find(FindAll(), running => running.match.roomId == match);

    /// <summary>Ends all matches, since the server shuts down.</summary>
    public Task End()
    {
        var present = FindAll();
        foreach (var running in present) running.End();
        return Task.WhenAll(present.Select(running => running.ended));
    }

    /// <summary>
    /// Ends each match whose remaining players are all disconnected. Only players who have already won or lost get rewards. Called when this server
    /// works again after it was cut off.
    /// </summary>
    public void EndDeserted()
    {
        foreach (var running in FindAll()) running.EndDeserted();
    }

    private void Update()
    {
        foreach (var running in FindAll()) running.Update();
    }

    private RunningMatch[] FindAll()
    {
        lock (matches) return [.. matches];
    }
}
