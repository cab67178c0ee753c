using System.Text.RegularExpressions;

namespace KX;

/// <summary>Small helpers without a better home.</summary>
public static partial class Utilities
{
    /// <summary>Whether a link leads to the web, not to a place in the game.</summary>
    public static bool IsWebLink(string? url)
        => url != null && (url.StartsWith("http:", StringComparison.Ordinal) || url.StartsWith("https:", StringComparison.Ordinal));

    /// <summary>The point at a fraction of an arc that begins at the top and runs clockwise; inverted it comes back.</summary>
    public static Vector2 ArrangeRadial(float value, float degrees, float radius, bool invert)
    {
        var angle = (invert ? 1 - value : value) * degrees * Arithmetic.DegreesToRadians;
        return new(Arithmetic.Sin(angle) * radius, Arithmetic.Cos(angle) * radius);
    }

    /// <summary>The same at every start and on every machine, unlike the hash code of a string.</summary>
    public static uint GetHash(string text)
    {
        var hash = 0u;
        foreach (var character in text) hash = unchecked(hash * 31 + character);
        return hash;
    }

    /// <summary>Two numbers as one key.</summary>
    public static long GetHash(int first, int second) => (long)first << 32 | (uint)second;

    /// <summary>A parameter's type as people write it, for help texts.</summary>
    public static string FormatParameter(Type type)
    {
        var text = type.ToString().Replace('[', '<').Replace(']', '>').Replace('+', '.').Replace(",", ", ");
        return GenericArity().Replace(text, "").Replace("System.Object<>", "params object[]").Replace("<>", "[]");
    }

    [GeneratedRegex("`[0-9]+")]
    private static partial Regex GenericArity();
}
