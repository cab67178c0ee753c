using System.Globalization;

namespace KX;

/// <summary>A colour of four floats from 0 to 1, without premultiplied alpha.</summary>
public readonly record struct Color(float r, float g, float b, float a = 1)
{
    public static Color white => new(1, 1, 1);
    public static Color black => new(0, 0, 0);
    public static Color clear => new(1, 1, 1, 0);

    /// <summary>Reads "#rrggbb" or "#rrggbbaa".</summary>
    public static Color Parse(string text)
    {
        var digits = text.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, null, out var value))
            throw new FormatException($"\"{text}\" is no colour: write #rrggbb or #rrggbbaa");
        if (digits.Length == 6) value = value << 8 | 0xff;
        return new((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
    }

    /// <summary>Writes the colour as <see cref="Parse"/> reads it.</summary>
    public override string ToString()
    {
        var digits = string.Concat(new[] { r, g, b, a }.Select(part => $"{(byte)MathF.Round(part * 255):x2}"));
        return $"#{(digits.EndsWith("ff") ? digits[..6] : digits)}";
    }

    public static Color Lerp(Color from, Color to, float t) => new(
        from.r + (to.r - from.r) * t,
        from.g + (to.g - from.g) * t,
        from.b + (to.b - from.b) * t,
        from.a + (to.a - from.a) * t);

    public Color WithAlpha(float alpha) => this with { a = alpha };

    public static Color operator *(Color x, Color y) => new(x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a);
}
