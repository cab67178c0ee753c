using KX.Engine;

/// <summary>This class stands outside of all namespaces, so that its Shuffle is taken in place of the one in .NET, which no test can seed.</summary>
public static class EnumerableExtensions
{
    /// <summary>The items in random order, by <see cref="GlobalRandom"/>. Whoever takes only the first few pays only for those.</summary>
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
