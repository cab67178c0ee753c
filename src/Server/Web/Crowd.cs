using System.Net;
using System.Runtime.InteropServices;

namespace Server.Web;

/// <summary>
/// Who has a connection to this server. There are never so many that it lacks something for those who are there, and never so many from one place
/// that nobody else can come.
/// </summary>
internal sealed class Crowd(int most)
{
    /// <summary>For some thousand people. Each has a line, and now and then a few calls beside it.</summary>
    private const int Largest = 12_000;

    /// <summary>Still enough for a school behind one address, and for a web server from which all calls come.</summary>
    private readonly int mostOfOnePlace = int.Max(1, most / 3);

    private readonly Dictionary<IPAddress, int> places = [];
    private int count;

    /// <summary>Each connection is an open file for the system. A process that may open no more of them ends, so others keep half.</summary>
    public static Crowd OfThisMachine() => new((int)ulong.Min(Largest, CountFiles() / 2));

    public bool TryEnter(IPAddress address)
    {
        var place = Origin.GetPlace(address);
        lock (places)
        {
            var present = places.GetValueOrDefault(place);
            if (count >= most || present >= mostOfOnePlace) return false;
            places[place] = present + 1;
            count++;
            return true;
        }
    }

    public void Leave(IPAddress address)
    {
        var place = Origin.GetPlace(address);
        lock (places)
        {
            if (--places[place] == 0) places.Remove(place);
            count--;
        }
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
