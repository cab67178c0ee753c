namespace KX;

// Assignments that report changes.
public static partial class Utilities
{
    /// <returns>Whether the value has changed.</returns>
    public static bool Set<T>(ref T to, T from)
    {
        if (EqualityComparer<T>.Default.Equals(to, from)) return false;
        to = from;
        return true;
    }
}
