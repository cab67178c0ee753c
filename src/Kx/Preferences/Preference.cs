using System.Globalization;
using System.Numerics;

namespace KX;

/// <param name="type">A code from <see cref="PreferenceType"/>, or an unknown type from the manifest, which is kept.</param>
/// <param name="value">A number in its invariant form, or a text; null for a text whose file couldn't be read.</param>
public readonly record struct Preference(string type, string? value);

/// <summary>The type codes in the manifest.</summary>
public static class PreferenceType
{
    /// <summary>A text in a file of its own.</summary>
    public const string Text = "SF";

    public const string Int = "I";
    public const string Float = "F";

    // Only read from older saves: values of these types are converted when they are loaded.
    public const string InlineText = "S";
    public const string Bool = "B";

    public static string Format(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);

    public static bool TryParse<T>(string? value, out T number) where T : struct, INumberBase<T>
        => T.TryParse(value, NumberStyles.Any, CultureInfo.InvariantCulture, out number);
}
