using KX;
using KX.Content;

namespace VL2.Views;

/// <summary>How a village's land looks at some time of the year.</summary>
public sealed class SeasonLand
{
    public Color sky;
    public Color land;
    public PictureId tree;
    public PictureId pine;

    /// <summary>Lies about on the meadow.</summary>
    public PictureId thing;
}
