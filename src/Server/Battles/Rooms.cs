namespace Server.Battles;

/// <summary>All matches that go on. Each is called now and then, for what happens only because time passes.</summary>
internal sealed class Rooms(TimeProvider time)
{
    private static readonly TimeSpan period = TimeSpan.FromMilliseconds(250);

    private readonly HashSet<Room> rooms = [];

    /// <summary>Only while there are any.</summary>
    private ITimer? timer;

    /// <summary>A clock that nobody sets, in milliseconds.</summary>
    public long now => (long)time.GetElapsedTime(0).TotalMilliseconds;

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
