using KX.Engine;

namespace Server.Battles;

/// <summary>All matches that go on. Each is called now and then, for what happens only because time passes.</summary>
internal sealed class RunningMatches(TimeProvider time)
{
    private static readonly TimeSpan period = TimeSpan.FromMilliseconds(250);

    /// <summary>How many bytes a match takes with all its computer players. Without them it's hardly anything.</summary>
    private const long MemoryOfMatch = 10 << 20;

    /// <summary>All matches, in the order in which they began.</summary>
    private readonly List<RunningMatch> matches = [];

    /// <summary>Calls all matches now and then, while there are any.</summary>
    private readonly RepeatedWork timer = new(time, period);

    /// <summary>A clock that nobody sets, in milliseconds.</summary>
    public long now => time.GetTimePassed();

    /// <summary>
    /// How many matches with computer players can go on. They may take a third of the memory that there is: to clean up needs some, too.
    /// </summary>
    public int mostWithComputers { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 3 / MemoryOfMatch);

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
    /// A match has begun. When there are too many, the latest ones end of those from the address with most: new accounts cost nothing, and each can
    /// begin one.
    /// </summary>
    public void EndTooMany()
    {
        var costly = Array.FindAll(FindAll(), running => running.hasComputers);
        if (costly.Length <= mostWithComputers) return;
        var largest = costly.GroupBy(running => running.address).OrderBy(place => place.Count()).Last();
        foreach (var running in largest.TakeLast(costly.Length - mostWithComputers)) running.Abort();
    }

    public bool isEmpty => FindAll().Length == 0;

    /// <param name="match">The number of the match.</param>
    public RunningMatch? Find(long match) => Array.Find(FindAll(), running => running.match.roomId == match);

    /// <summary>The server ends.</summary>
    public Task End()
    {
        var present = FindAll();
        foreach (var running in present) running.End();
        return Task.WhenAll(present.Select(running => running.ended));
    }

    /// <summary>People have heard that this server is gone. Matches in which nobody has stayed count for nobody, unless they were decided.</summary>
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
