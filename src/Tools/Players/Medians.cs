namespace Tools.Players;

internal static class Medians
{
    /// <summary>Half of them have no more.</summary>
    public static T Median<T>(this IEnumerable<T> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
