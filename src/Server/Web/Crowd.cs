using System.Net;
using System.Runtime.InteropServices;
using Microsoft.AspNetCore.Connections;

namespace Server.Web;

/// <summary>
/// Who has a connection to this server. There are never so many that it lacks something for those who are there, and never so many from one place
/// that nobody else can come. When it gets full, connections that only lie open give way, and then those places that take up most.
/// </summary>
internal sealed class Crowd(int most, TimeProvider? time = null)
{
    /// <summary>
    /// How long a call can take. By then it is answered, or its caller can repeat it. Games open connections for calls anew whenever they need one.
    /// </summary>
    private static readonly TimeSpan longestCall = TimeSpan.FromSeconds(5);

    /// <summary>
    /// How many connections there can be at most: enough for some thousand people. Each has a line, and now and then a few calls beside it.
    /// </summary>
    private const int Largest = 12_000;

    /// <summary>
    /// How many can come from one place. It is still enough for a school behind one address, and for a web server from which all calls come.
    /// </summary>
    private readonly int mostOfOnePlace = int.Max(1, most / 3);

    /// <summary>When fewer come from a place, nobody from there has to go.</summary>
    private readonly int fewOfOnePlace = int.Max(1, most / 12);

    private readonly TimeProvider time = time ?? TimeProvider.System;
    private readonly Dictionary<IPAddress, List<Entry>> places = [];

    /// <summary>The lines of those who have the game open.</summary>
    private readonly HashSet<ConnectionContext> lines = [];
    private int count;

    /// <summary>
    /// As many as this machine can take. Each connection is an open file for the system. A process that may open no more of them ends, so others keep
    /// half.
    /// </summary>
    public static Crowd OfThisMachine() => new((int)ulong.Min(Largest, CountFiles() / 2));

    public bool TryEnter(IPAddress address, ConnectionContext connection)
    {
        var place = Origin.GetPlace(address);
        lock (places)
        {
            var present = places.GetValueOrDefault(place, []);
            var isPlaceFull = present.Count >= mostOfOnePlace;
            if (isPlaceFull && !TryEndIdle(present)) return false;
            if (!isPlaceFull && count >= most && !TryMakeRoom(present.Count)) return false;
            present.Add(new(connection, time.GetTimestamp()));
            places[place] = present;
            count++;
            return true;
        }
    }

    /// <summary>Keeps somebody's line to matches, which doesn't end for others at the same place.</summary>
    public void Keep(ConnectionContext connection)
    {
        lock (places)
            if (!connection.ConnectionClosed.IsCancellationRequested) lines.Add(connection); // or nobody would take it out again
    }

    /// <summary>Takes out a connection that is over. Nothing happens if it had to make room before.</summary>
    public void Leave(IPAddress address, ConnectionContext connection)
    {
        var place = Origin.GetPlace(address);
        lock (places)
        {
            lines.Remove(connection);
            if (!places.TryGetValue(place, out var present)) return;
            count -= present.RemoveAll(entry => entry.connection == connection);
            if (present.Count == 0) places.Remove(place);
        }
    }

    /// <summary>Ends the latest connection of those that come from the place with most.</summary>
    /// <param name="present">How many come from the same place as the one for which it is done.</param>
    private bool TryMakeRoom(int present)
    {
        var largest = places.Values.MaxBy(others => others.Count)!;
        if (TryEndIdle(largest)) return true;
        if (largest.Count <= int.Max(fewOfOnePlace, present + 1)) return false;
        End(largest, largest.Count - 1);
        return true;
    }

    private bool TryEndIdle(List<Entry> present)
    {
        var oldest = present.FindIndex(entry => !lines.Contains(entry.connection) && time.GetElapsedTime(entry.start) > longestCall);
        if (oldest >= 0) End(present, oldest);
        return oldest >= 0;
    }

    private void End(List<Entry> present, int index)
    {
        var connection = present[index].connection;
        present.RemoveAt(index);
        count--;
        connection.Abort(new("Others need the place"));
    }

    private static ulong CountFiles()
    {
        if (OperatingSystem.IsWindows()) return ulong.MaxValue;
        return GetLimit(OperatingSystem.IsMacOS() ? 8 : 7, out var limit) == 0 ? limit.current : 1024;
    }

    [DllImport("libc", EntryPoint = "getrlimit")]
    private static extern int GetLimit(int resource, out Limit limit);

    private readonly record struct Entry(ConnectionContext connection, long start);

    private struct Limit
    {
        public ulong current, highest;
    }
}

/// <summary>Lets connections in as long as there is room for them. All others end at once, before anything is done for them.</summary>
internal sealed class GuardedDoor(IConnectionListenerFactory door, Crowd crowd) : IConnectionListenerFactory
{
    public async ValueTask<IConnectionListener> BindAsync(EndPoint place, CancellationToken end)
        => new Listener(await door.BindAsync(place, end), crowd);

    private sealed class Listener(IConnectionListener listener, Crowd crowd) : IConnectionListener
    {
        public EndPoint EndPoint => listener.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken end)
        {
            while (await listener.AcceptAsync(end) is { } connection)
            {
                var address = (connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;
                if (crowd.TryEnter(address, connection))
                {
                    connection.ConnectionClosed.Register(() => crowd.Leave(address, connection));
                    return connection;
                }
                connection.Abort();
                await connection.DisposeAsync();
            }
            return null;
        }

        public ValueTask UnbindAsync(CancellationToken end) => listener.UnbindAsync(end);

        public ValueTask DisposeAsync() => listener.DisposeAsync();
    }
}
