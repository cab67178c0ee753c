using System.Text;
using HarfBuzzSharp;
using KX;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Stage.Drawing;

/// <summary>A font in one weight, ready to shape and draw.</summary>
internal sealed class Face
{
    private static readonly Func<TextWeight, Face> getOwn = MemorizeTool.Create<TextWeight, Face>(ReadOwn);
    private static readonly Func<(Rune letter, TextWeight weight), Face> findFallback
        = MemorizeTool.Create<(Rune letter, TextWeight weight), Face>(wanted => FindFallback(wanted.letter, wanted.weight));
    private static readonly Dictionary<string, Face> ofSystem = [];

    private Face(SKTypeface typeface)
    {
        this.typeface = typeface;
        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new HarfBuzzSharp.Face(blob, index);
        unitsPerEm = typeface.UnitsPerEm;
        shaping = new Font(face);
        shaping.SetScale(unitsPerEm, unitsPerEm);
        shaping.SetFunctionsOpenType();
        if (!shaping.TryGetHorizontalFontExtents(out var extents)) return;
        ascent = (float)extents.Ascender / unitsPerEm;
        lineHeight = (float)(extents.Ascender - extents.Descender + extents.LineGap) / unitsPerEm;
    }

    public SKTypeface typeface { get; }

    /// <summary>In which the font shapes: the result fits every size.</summary>
    public int unitsPerEm { get; }

    public Font shaping { get; }

    /// <summary>From the top of a line to the feet of its letters, for a font size of 1.</summary>
    public float ascent { get; }

    public float lineHeight { get; }

    /// <summary>Our own font.</summary>
    public static Face Of(TextWeight weight) => getOwn(weight);

    /// <summary>Our own font if it has the letter, else one of the system's, else our own with its sign for a missing letter.</summary>
    public static Face For(Rune letter, TextWeight weight)
    {
        var face = Of(weight);
        return letter.IsAscii || face.Has(letter) ? face : findFallback((letter, weight));
    }

    private static Face ReadOwn(TextWeight weight)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "fonts", $"Roboto-{weight}.ttf");
        return new(SKTypeface.FromFile(file) ?? throw new FileNotFoundException("The program's font is missing", file));
    }

    private static Face FindFallback(Rune letter, TextWeight weight)
    {
        var style = new SKFontStyle(weight >= TextWeight.Bold ? SKFontStyleWeight.Bold : SKFontStyleWeight.Normal,
            SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        var typeface = SKFontManager.Default.MatchCharacter(null, style, null, letter.Value);
        return typeface == null ? Of(weight) : Share(typeface);
    }

    private static Face Share(SKTypeface typeface)
    {
        var name = $"{typeface.FamilyName} {typeface.FontWeight}";
        if (!ofSystem.TryGetValue(name, out var face)) ofSystem[name] = face = new(typeface);
        return face;
    }

    private bool Has(Rune letter) => shaping.TryGetNominalGlyph(letter.Value, out _);
}
