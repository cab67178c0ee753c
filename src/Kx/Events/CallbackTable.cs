using System.Diagnostics;

namespace KX;

/// <summary>Finds listeners that were left behind: each stands here from its beginning to its end, with who has added it. For any thread.</summary>
public static class CallbackTable
{
    /// <summary>Who has added each, named when somebody first asks: that takes long.</summary>
    private static readonly Dictionary<int, Lazy<string>> all = [];
    private static int last;

    /// <summary>Off by default: then nobody stands here, and it costs nothing.</summary>
    public static bool enabled { get; set; }

    /// <param name="origin">Of a listener that was added before it begins.</param>
    /// <returns>A number by which it leaves again.</returns>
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

    /// <summary>Who is calling now, as long as anybody wants to know it.</summary>
    public static StackTrace? GetOrigin() => enabled ? new(fNeedFileInfo: false) : null;

    /// <summary>Who has added those that are still there, and how many; the busiest first.</summary>
    public static Dictionary<string, int> Analyze()
    {
        lock (all) return all.Values.CountBy(origin => origin.Value).OrderByDescending(place => place.Value).ToDictionary();
    }
}
