using System.Globalization;
using System.Numerics;

namespace KX;

/// <param name="type">One of <see cref="PreferenceType"/>, or what a later version of the game has written.</param>
/// <param name="value">A number in its invariant form; null for a text that couldn't be read this time.</param>
public readonly record struct Preference(string type, string? value);

/// <summary>The type codes in the manifest.</summary>
public static class PreferenceType
{
    /// <summary>A text in a file of its own.</summary>
    public const string Text = "SF";

    public const string Int = "I";
    public const string Float = "F";

    // Only read, never written.
    public const string InlineText = "S";
    public const string Bool = "B";

    public static string Format(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);

    public static bool TryParse<T>(string? value, out T number) where T : struct, INumberBase<T>
        => T.TryParse(value, NumberStyles.Any, CultureInfo.InvariantCulture, out number);
}
