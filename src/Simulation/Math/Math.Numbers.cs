using KX;

namespace VL2;

/// <summary>Rounding, percentages and keys.</summary>
public static partial class Math
{
    /// <summary>One key for two numbers.</summary>
    public static long GetKey(int a1, int a2) => (long)a2 << 32 | (uint)a1;

    /// <summary>Adds up the first <paramref name="maxIndex"/> numbers, or all of them when it is negative.</summary>
    public static int ArraySum(int[] arr, int maxIndex)
    {
        var sum = 0;
        foreach (var value in maxIndex < 0 ? arr : arr.AsSpan(0, maxIndex)) sum += value;
        return sum;
    }

    /// <summary>Cuts off what follows the given number of decimals.</summary>
    public static decimal Truncate(decimal value, int decimals)
    {
        var factor = 1m;
        for (var i = 0; i < decimals; i++) factor *= 10;
        return decimal.Truncate(value * factor) / factor;
    }

    /// <summary>Cuts off what follows the second decimal.</summary>
    public static float RoundBy2(float v) => (int)(v * 100) / 100f;
    public static Vector2 RoundBy2(Vector2 v) => new(RoundBy2(v.x), RoundBy2(v.y));
    public static Vector3 RoundBy2(Vector3 v) => new(RoundBy2(v.x), RoundBy2(v.y), RoundBy2(v.z));
    public static Vector4 RoundBy2(Vector4 v) => new(RoundBy2(v.x), RoundBy2(v.y), RoundBy2(v.z), RoundBy2(v.w));
    public static Quaternion RoundBy2(Quaternion v) => new(RoundBy2(v.x), RoundBy2(v.y), RoundBy2(v.z), RoundBy2(v.w));

    /// <summary>The part that <paramref name="current"/> is of <paramref name="max"/>: 1 for all of it.</summary>
    public static float GetPerc(float current, float max) => max == 0 ? 0 : current / max;
    public static float GetPerc(int current, int max) => GetPerc((float)current, max);

    /// <summary>Here a <paramref name="percent"/> of 1 means all.</summary>
    public static float GetPercentFrom(float percent, float value) => percent * value;
    public static int GetPercentFrom(float percent, int value) => (int)MathF.Floor(value * percent);

    /// <summary>Here a <paramref name="percent"/> of 100 means all.</summary>
    public static int GetPercentFrom(int percent, int value) => GetPercentFrom(percent / 100f, value);

    /// <summary>Moves a place up to the next lines of a grid.</summary>
    public static Vector2 ByGrid(Vector2 value, Vector2 grid)
        => new(grid.x * MathF.Ceiling(value.x / grid.x), grid.y * MathF.Ceiling(value.y / grid.y));
}
