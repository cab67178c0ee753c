using KX.Engine;

/// <summary>
/// Random orders and reversed copies. Outside every namespace on purpose: there these methods go before
/// those of the same names that System.Linq brings.
/// </summary>
public static class EnumerableExtensions
{
    /// <summary>
    /// The elements in random order, a new one for each traversal. Whoever takes only the first few pays only for those.
    /// </summary>
    public static IEnumerable<T> Shuffle<T>(this IEnumerable<T> source)
    {
        var random = NewRandom();
        var rest = source.ToArray();
        for (var next = 0; next < rest.Length; next++)
        {
            var chosen = random.Next(next, rest.Length);
            yield return rest[chosen];
            rest[chosen] = rest[next];
        }
    }

    /// <summary>Puts the array itself into random order and returns it.</summary>
    public static T[] Shuffle<T>(this T[] source)
    {
        NewRandom().Shuffle(source);
        return source;
    }

    /// <summary>A reversed copy.</summary>
    public static T[] Reverse<T>(this T[] source)
    {
        T[] reversed = [.. source];
        Array.Reverse(reversed);
        return reversed;
    }

    private static Random NewRandom() => new(GlobalRandom.Range(0, 9_999_999));
}
