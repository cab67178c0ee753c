using KX.Engine;

/// <summary>In the global namespace, so that the compiler prefers this Shuffle to the one of .NET, which tests can't seed.</summary>
public static class EnumerableExtensions
{
    /// <summary>Returns the items in random order, which <see cref="GlobalRandom"/> determines.</summary>
    public static IEnumerable<T> Shuffle<T>(this IEnumerable<T> source)
    {
        T[] rest = [.. source];
        for (var next = 0; next < rest.Length; next++)
        {
            var chosen = GlobalRandom.Range(next, rest.Length);
            yield return rest[chosen];
            rest[chosen] = rest[next];
        }
    }
}
