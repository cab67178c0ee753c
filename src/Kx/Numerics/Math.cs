namespace KX;

/// <summary>
/// Whole numbers between and near others. In this namespace the system's Math is out of reach by its short name:
/// write int.Max or double.Abs.
/// </summary>
public static class Math
{
    /// <summary>The way from a to b, cut to a whole number. A fraction beyond 0 to 1 stops at the ends.</summary>
    public static long Lerp(long a, long b, float t)
        // A float can't hold every large number, but a count must end at exactly its last.
        => t >= 1 ? b : a + (long)(MathF.Max(t, 0) * (b - a));

    /// <inheritdoc cref="Lerp(long, long, float)"/>
    public static int Lerp(int a, int b, float t) => (int)Lerp((long)a, b, t);

    /// <summary>The nearest multiple of 5.</summary>
    public static int RoundToFive(int value) => (int)System.Math.Round(value / 5.0) * 5;
}
