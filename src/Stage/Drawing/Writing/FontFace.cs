using System.Text;
using HarfBuzzSharp;
using KX;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Stage.Drawing;

/// <summary>A font in one weight, ready to shape and draw.</summary>
internal sealed class FontFace
{
    private static readonly Func<TextWeight, FontFace> getOwn = MemorizeTool.Create<TextWeight, FontFace>(ReadOwn);
    private static readonly Func<(Rune letter, TextWeight weight), FontFace> findFallback
        = MemorizeTool.Create<(Rune letter, TextWeight weight), FontFace>(wanted => FindFallback(wanted.letter, wanted.weight));
    private static readonly Dictionary<string, FontFace> ofSystem = [];

    private FontFace(SKTypeface typeface, FaceMeasures? measures = null)
    {
        this.typeface = typeface;
        scale = measures?.scale ?? 1;
        digitWidth = measures?.digitWidth;
        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new HarfBuzzSharp.Face(blob, index);
        unitsPerEm = typeface.UnitsPerEm;
        shaping = new Font(face);
        shaping.SetScale(unitsPerEm, unitsPerEm);
        shaping.SetFunctionsOpenType();
        if (measures is { } own) (ascent, lineHeight) = (own.ascent, own.lineHeight);
        else if (shaping.TryGetHorizontalFontExtents(out var extents))
        {
            ascent = (float)extents.Ascender / unitsPerEm;
            lineHeight = (float)(extents.Ascender - extents.Descender + extents.LineGap) / unitsPerEm;
        }
    }

    public SKTypeface typeface { get; }

    /// <summary>Units per em used for shaping. The results scale to every font size.</summary>
    public int unitsPerEm { get; }

    public Font shaping { get; }

    /// <summary>A correction factor for the font size, since some fonts have larger letters than others.</summary>
    public float scale { get; }

    /// <summary>
    /// The width of every digit for a font size of 1, so that changing numbers don't jitter; null if the font's own widths are used.
    /// </summary>
    public float? digitWidth { get; }

    /// <summary>From the top of the line to the baseline, for a font size of 1.</summary>
    public float ascent { get; }

    public float lineHeight { get; }

    /// <summary>Returns the game's own font in this weight.</summary>
    public static FontFace Of(TextWeight weight) => getOwn(weight);

    /// <summary>
    /// Returns the game's own font if it has the letter, or else a system font. If no font has the letter, returns the game's font, which shows a
    /// replacement symbol.
    /// </summary>
    public static FontFace For(Rune letter, TextWeight weight)
    {
        var fontFace = Of(weight);
        return letter.IsAscii || fontFace.Has(letter) ? fontFace : findFallback((letter, weight));
    }

    /// <summary>The boldest texts use a handwritten font. All others use a font that is easier to read.</summary>
    private static FontFace ReadOwn(TextWeight weight) => weight == TextWeight.Black
        ? new(Read("PlaypenSans-ExtraBold"), new(scale: 0.94f, ascent: 0.95f, lineHeight: 1.2f, digitWidth: 0.62f))
        : new(Read($"Roboto-{weight}"));

    private static SKTypeface Read(string name)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "fonts", $"{name}.ttf");
        return SKTypeface.FromFile(file) ?? throw new FileNotFoundException("The program's font is missing", file);
    }

    private static FontFace FindFallback(Rune letter, TextWeight weight)
    {
        var style = new SKFontStyle(weight >= TextWeight.Bold ? SKFontStyleWeight.Bold : SKFontStyleWeight.Normal,
            SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        var typeface = SKFontManager.Default.MatchCharacter(null, style, null, letter.Value);
        return typeface == null ? Of(weight) : Share(typeface);
    }

    private static FontFace Share(SKTypeface typeface)
    {
        var name = $"{typeface.FamilyName} {typeface.FontWeight}";
        if (!ofSystem.TryGetValue(name, out var fontFace)) ofSystem[name] = fontFace = new(typeface);
        return fontFace;
    }

    private bool Has(Rune letter) => shaping.TryGetNominalGlyph(letter.Value, out _);

    /// <summary>Overrides for a font's own metrics, for a font size of 1.</summary>
    private readonly record struct FaceMeasures(float scale, float ascent, float lineHeight, float digitWidth);
}
