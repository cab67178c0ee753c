namespace Tools.Players;

internal static class Medians
{
    /// <summary>The median; of an even number of values, the upper one.</summary>
    public static T Median<T>(this IEnumerable<T> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
