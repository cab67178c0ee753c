using System.Diagnostics;

namespace KX;

/// <summary>Lists all listeners by who has added them, so that one finds those that were left behind. Any thread can use it.</summary>
public static class CallbackTable
{
    /// <summary>Who has added each listener. That is written out only when somebody asks, since it takes long.</summary>
    private static readonly Dictionary<int, Lazy<string>> all = [];
    private static int last;

    /// <summary>Whether listeners are listed. Usually they aren't, and it costs nothing.</summary>
    public static bool enabled { get; set; }

    /// <param name="origin">Who has added the listener, if that was earlier; null for whoever calls now.</param>
    /// <returns>The number by which the listener leaves again.</returns>
    public static int Register(StackTrace? origin = null)
    {
        if ((origin ?? GetOrigin()) is not { } known) return 0;
        lock (all)
        {
            all.Add(++last, new(known.ToString));
            return last;
        }
    }

    public static void Unregister(int handle)
    {
        lock (all) all.Remove(handle);
    }

    /// <summary>Who is calling now; null as long as nobody wants to know it.</summary>
    public static StackTrace? GetOrigin() => enabled ? new(fNeedFileInfo: false) : null;

    /// <summary>Counts the listeners that are still there by who has added them, the busiest first.</summary>
    public static Dictionary<string, int> Analyze()
    {
        lock (all) return all.Values.CountBy(origin => origin.Value).OrderByDescending(place => place.Value).ToDictionary();
    }
}
