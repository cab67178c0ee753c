namespace KX.Content;

/// <summary>
/// Overrides for numbers in records, so that they can be tuned in one table. A number keeps its own value if the table doesn't have its key.
/// </summary>
public static class NumberOverrides
{
    private static Dictionary<string, double> numbers = [];

    public static void Fill(IEnumerable<KeyValuePair<string, double>> values) => numbers = new(values);

    public static bool TryGet(string? key, out double number)
    {
        number = 0;
        return key != null && numbers.TryGetValue(key, out number);
    }
}

/// <summary>An integer in a record that <see cref="NumberOverrides"/> can override.</summary>
public readonly record struct OverridableInt(int own, string? key = null)
{
    public int value => NumberOverrides.TryGet(key, out var number) ? (int)number : own;

    public static implicit operator int(OverridableInt from) => from.value;

    public static implicit operator OverridableInt(int own) => new(own);
}

/// <summary>A number in a record that <see cref="NumberOverrides"/> can override.</summary>
public readonly record struct OverridableFloat(float own, string? key = null)
{
    public float value => NumberOverrides.TryGet(key, out var number) ? (float)number : own;

    public static implicit operator float(OverridableFloat from) => from.value;

    public static implicit operator OverridableFloat(float own) => new(own);
}
