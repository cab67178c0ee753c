/// <summary>Text labels for numbers. The common ones are cached, so that screens can show them every frame without allocating.</summary>
public static class NA
{
    private static readonly LabelCache signs = new(WithSign);
    private static readonly LabelCache percents = new(value => WithSign(value) + "%");
    private static readonly LabelCache counts = new(value => "x" + value);

    /// <summary>Such as x3.</summary>
    public static string X(int value) => counts.Of(value);

    /// <summary>Such as +3, 0 or -3.</summary>
    public static string Sign(int value) => signs.Of(value);

    /// <summary>Such as +3%.</summary>
    public static string SignPercent(int value) => percents.Of(value);

    private static string WithSign(int value) => value > 0 ? "+" + value : value.ToString();

    private sealed class LabelCache(Func<int, string> write)
    {
        private const int Last = 999;

        private readonly string[] cached = [.. Enumerable.Range(-Last, 2 * Last + 1).Select(write)];

        public string Of(int value) => value is >= -Last and <= Last ? cached[value + Last] : write(value);
    }
}
