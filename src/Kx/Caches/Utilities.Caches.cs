using KX.Engine;

namespace KX;

// Values that are worked out once and remembered under a name. A name belongs to one type of value.
public static partial class Utilities
{
    private static readonly Dictionary<string, object?> cachedOnce = [];
    private static readonly Dictionary<string, (int frame, object? value)> cacheByFrame = [];
    private static readonly Dictionary<string, (double time, object? value)> cacheByTime = [];

    /// <summary>Once for the life of the program.</summary>
    public static T Cache<T>(string category, Func<T> constructor)
    {
        if (!cachedOnce.TryGetValue(category, out var value)) cachedOnce[category] = value = constructor();
        return (T)value!;
    }

    /// <summary>Once per frame.</summary>
    public static T CacheByFrame<T>(string name, Func<T> func)
    {
        if (!cacheByFrame.TryGetValue(name, out var cached) || cached.frame != Frame.Number)
            cacheByFrame[name] = cached = (Frame.Number, func());
        return (T)cached.value!;
    }

    /// <summary>Again when more than <paramref name="timeout"/> seconds have passed, whatever the game's pace.</summary>
    public static T CacheByTime<T>(string name, Func<T> func, double timeout)
    {
        if (!cacheByTime.TryGetValue(name, out var cached) || Frame.RealTime > cached.time + timeout)
            cacheByTime[name] = cached = (Frame.RealTime, func());
        return (T)cached.value!;
    }
}
