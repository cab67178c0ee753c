namespace Tools.Players;

internal static class Medians
{
    /// <summary>The median. For an even number of values, this is the upper one of the two in the middle.</summary>
    public static T Median<T>(this IEnumerable<T> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
