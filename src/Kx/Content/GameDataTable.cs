namespace KX.Content;

/// <summary>
/// Numbers that can be tuned in one table without touching the records that use them. A record keeps its own value
/// for every key that the table doesn't hold.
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

/// <summary>A whole number of a record that <see cref="GameDataTable"/> can overrule.</summary>
public readonly record struct GameDataInt(int own, string? key = null)
{
    public int value => GameDataTable.TryGet(key, out var number) ? (int)number : own;

    public static implicit operator int(GameDataInt from) => from.value;

    public static implicit operator GameDataInt(int own) => new(own);
}

/// <summary>A number of a record that <see cref="GameDataTable"/> can overrule.</summary>
public readonly record struct GameDataFloat(float own, string? key = null)
{
    public float value => GameDataTable.TryGet(key, out var number) ? (float)number : own;

    public static implicit operator float(GameDataFloat from) => from.value;

    public static implicit operator GameDataFloat(float own) => new(own);
}
