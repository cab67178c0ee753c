namespace KX;

// Values that tell whether they are others than before.
public static partial class Utilities
{
    /// <summary>Takes over a value.</summary>
    /// <returns>Whether it is another one.</returns>
    public static bool Set<T>(ref T to, T from)
    {
        if (EqualityComparer<T>.Default.Equals(to, from)) return false;
        to = from;
        return true;
    }
}
