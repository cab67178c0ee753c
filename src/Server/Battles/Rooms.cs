namespace Server.Battles;

/// <summary>All matches that go on. Each is called now and then, for what happens only because time passes.</summary>
internal sealed class Rooms(TimeProvider time)
{
    private static readonly TimeSpan period = TimeSpan.FromMilliseconds(250);

    /// <summary>Bytes that one takes with all its computer players. Without them it's hardly anything.</summary>
    private const long MemoryOfMatch = 10 << 20;

    /// <summary>In the order in which they began.</summary>
    private readonly List<Room> rooms = [];

    /// <summary>Only while there are any.</summary>
    private ITimer? timer;

    /// <summary>A clock that nobody sets, in milliseconds.</summary>
    public long now => (long)time.GetElapsedTime(0).TotalMilliseconds;

    /// <summary>So many with computer players can go on. They may take a third of the memory that there is: to clean up needs some, too.</summary>
    public int mostWithComputers { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 3 / MemoryOfMatch);

    public void Add(Room room)
    {
        lock (rooms)
        {
            rooms.Add(room);
            timer ??= time.CreateTimer(_ => Update(), null, period, period);
        }
    }

    public void Remove(Room room)
    {
        lock (rooms)
        {
            rooms.Remove(room);
            if (rooms.Count > 0) return;
            timer?.Dispose();
            timer = null;
        }
    }

    /// <summary>
    /// A match has begun. When there are too many, the latest ones end of those from the address with most: new accounts cost nothing, and each can
    /// begin one.
    /// </summary>
    public void MakeRoom()
    {
        var costly = Array.FindAll(FindAll(), room => room.hasComputers);
        if (costly.Length <= mostWithComputers) return;
        var largest = costly.GroupBy(room => room.address).OrderBy(place => place.Count()).Last();
        foreach (var room in largest.TakeLast(costly.Length - mostWithComputers)) room.BreakUp();
    }

    public bool isEmpty => FindAll().Length == 0;

    /// <param name="match">Its number.</param>
    public Room? Find(long match) => Array.Find(FindAll(), room => room.match.roomId == match);

    /// <summary>The server ends.</summary>
    public Task End()
    {
        var present = FindAll();
        foreach (var room in present) room.End();
        return Task.WhenAll(present.Select(room => room.ended));
    }

    /// <summary>People have heard that this server is gone. Matches in which nobody has stayed count for nobody, unless they were decided.</summary>
    public void EndLeft()
    {
        foreach (var room in FindAll()) room.EndLeft();
    }

    private void Update()
    {
        foreach (var room in FindAll()) room.Update();
    }

    private Room[] FindAll()
    {
        lock (rooms) return [.. rooms];
    }
}
