namespace Tools.Players;

internal static class Medians
{
    /// <summary>The value that half of all don't exceed.</summary>
    public static T Median<T>(this IEnumerable<T> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
