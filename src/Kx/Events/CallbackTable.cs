using System.Diagnostics;

namespace KX;

/// <summary>Tracks event listeners and the code that has added them, to find leaked ones. Thread-safe.</summary>
public static class CallbackTable
{
    /// <summary>The stack traces of the current registrations, by handle. They are formatted only on demand, because formatting is slow.</summary>
    private static readonly Dictionary<int, Lazy<string>> all = [];
    private static int last;

    /// <summary>Whether new listeners are tracked. This is off by default, because it takes a stack trace for each of them.</summary>
    public static bool enabled { get; set; }

    /// <param name="origin">The stack trace of the code that has added the listener; null for the current stack trace.</param>
    /// <returns>The handle for <see cref="Unregister"/>.</returns>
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

    /// <summary>The current stack trace; null while tracking is off.</summary>
    public static StackTrace? GetOrigin() => enabled ? new(fNeedFileInfo: false) : null;

    /// <summary>Counts the remaining listeners by the code that has added them, the highest number first.</summary>
    public static Dictionary<string, int> Analyze()
    {
        lock (all) return all.Values.CountBy(origin => origin.Value).OrderByDescending(place => place.Value).ToDictionary();
    }
}
