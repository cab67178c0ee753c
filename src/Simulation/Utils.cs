using System.Diagnostics.CodeAnalysis;

namespace VL2;

/// <summary>
/// Copies the server's values into local records and tells whether that changed anything.
/// Join the results of several calls with <c>|</c>, so that each of them runs.
/// </summary>
public static class Utils
{
    public static bool Set<T>(ref T to, T from) where T : struct, IEquatable<T>
    {
        if (to.Equals(from)) return false;
        to = from;
        return true;
    }

    public static bool SetEnum<T>(ref T to, T from) where T : struct, Enum
    {
        if (EqualityComparer<T>.Default.Equals(to, from)) return false;
        to = from;
        return true;
    }

    /// <summary>Keeps the array if its length still fits.</summary>
    public static bool Set<T>([NotNull] ref T[]? to, T[] from) where T : struct, IEquatable<T>
    {
        if (to == null || to.Length != from.Length)
        {
            to = [.. from];
            return true;
        }

        var changed = false;
        for (var i = 0; i < from.Length; i++) changed |= Set(ref to[i], from[i]);
        return changed;
    }

    /// <summary>Refreshes the records in place if their number still fits, else replaces them all.</summary>
    public static bool SetInfo<T, TData>([NotNull] ref T[]? to, TData[] from) where T : ISetInfo<TData>, new()
    {
        var changed = to?.Length != from.Length;
        if (to == null || changed)
        {
            to = new T[from.Length];
            for (var i = 0; i < to.Length; i++) to[i] = new T();
        }
        for (var i = 0; i < from.Length; i++) changed |= to[i].SetInfo(from[i]);
        return changed;
    }
}
