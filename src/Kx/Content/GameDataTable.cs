namespace KX.Content;

/// <summary>
/// Overrides for numbers in records, so that they can be tuned in one table. A number keeps its own value if the table doesn't have its key.
/// </summary>
public static class GameDataTable
{
    private static Dictionary<string, double> numbers = [];

    public static void Fill(IEnumerable<KeyValuePair<string, double>> values) => numbers = new(values);

    public static bool TryGet(string? key, out double number)
    {
        number = 0;
        return key != null && numbers.TryGetValue(key, out number);
    }
}

/// <summary>An integer in a record that <see cref="GameDataTable"/> can override.</summary>
public readonly record struct GameDataInt(int own, string? key = null)
{
    public int value => GameDataTable.TryGet(key, out var number) ? (int)number : own;

    public static implicit operator int(GameDataInt from) => from.value;

    public static implicit operator GameDataInt(int own) => new(own);
}

/// <summary>A number in a record that <see cref="GameDataTable"/> can override.</summary>
public readonly record struct GameDataFloat(float own, string? key = null)
{
    public float value => GameDataTable.TryGet(key, out var number) ? (float)number : own;

    public static implicit operator float(GameDataFloat from) => from.value;

    public static implicit operator GameDataFloat(float own) => new(own);
}
