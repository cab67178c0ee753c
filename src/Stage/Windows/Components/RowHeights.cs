namespace Stage.Windows.Components;

/// <summary>The position of each row in a long list.</summary>
internal sealed class RowHeights(int count, Func<int, float> height)
{
    private readonly float[] ends = Sum(count, height);

    public float total => ends.Length == 0 ? 0 : ends[^1];

    public float Before(int row) => row <= 0 ? 0 : ends[Math.Min(row, ends.Length) - 1];

    /// <summary>The index of the row at this distance from the top. A distance outside the list gives the first or last row.</summary>
    public int At(float place)
    {
        var found = Array.BinarySearch(ends, place);
        return Math.Clamp(found >= 0 ? found + 1 : ~found, 0, Math.Max(0, ends.Length - 1));
    }

    private static float[] Sum(int count, Func<int, float> height)
    {
        var sums = new float[count];
        var sum = 0f;
        for (var i = 0; i < count; i++) sums[i] = sum += height(i);
        return sums;
    }
}
