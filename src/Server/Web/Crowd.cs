using System.Net;
using System.Runtime.InteropServices;
using Microsoft.AspNetCore.Connections;

namespace Server.Web;

/// <summary>
/// Who has a connection to this server. There are never so many that it lacks something for those who are there, and never so many from one place
/// that nobody else can come. When it gets full, those places that take up most give way.
/// </summary>
internal sealed class Crowd(int most)
{
    /// <summary>For some thousand people. Each has a line, and now and then a few calls beside it.</summary>
    private const int Largest = 12_000;

    /// <summary>Still enough for a school behind one address, and for a web server from which all calls come.</summary>
    private readonly int mostOfOnePlace = int.Max(1, most / 3);

    /// <summary>With fewer nobody from there has to go.</summary>
    private readonly int fewOfOnePlace = int.Max(1, most / 12);

    private readonly Dictionary<IPAddress, List<ConnectionContext>> places = [];
    private int count;

    /// <summary>Each connection is an open file for the system. A process that may open no more of them ends, so others keep half.</summary>
    public static Crowd OfThisMachine() => new((int)ulong.Min(Largest, CountFiles() / 2));

    public bool TryEnter(IPAddress address, ConnectionContext connection)
    {
        var place = Origin.GetPlace(address);
        lock (places)
        {
            var present = places.GetValueOrDefault(place, []);
            if (present.Count >= mostOfOnePlace || count >= most && !TryMakeRoom(present.Count)) return false;
            present.Add(connection);
            places[place] = present;
            count++;
            return true;
        }
    }

    /// <summary>Nothing happens if it had to make room before.</summary>
    public void Leave(IPAddress address, ConnectionContext connection)
    {
        var place = Origin.GetPlace(address);
        lock (places)
        {
            if (!places.TryGetValue(place, out var present) || !present.Remove(connection)) return;
            if (present.Count == 0) places.Remove(place);
            count--;
        }
    }

    /// <summary>The latest connection ends of those that come from the place with most.</summary>
    /// <param name="present">So many come from the same place as the one for which it is done.</param>
    private bool TryMakeRoom(int present)
    {
        var largest = places.Values.MaxBy(others => others.Count)!;
        if (largest.Count <= int.Max(fewOfOnePlace, present + 1)) return false;
        var latest = largest[^1];
        largest.RemoveAt(largest.Count - 1);
        count--;
        latest.Abort(new("Others need the place"));
        return true;
    }

    private static ulong CountFiles()
    {
        if (OperatingSystem.IsWindows()) return ulong.MaxValue;
        return GetLimit(OperatingSystem.IsMacOS() ? 8 : 7, out var limit) == 0 ? limit.current : 1024;
    }

    [DllImport("libc", EntryPoint = "getrlimit")]
    private static extern int GetLimit(int resource, out Limit limit);

    private struct Limit
    {
        public ulong current, highest;
    }
}
