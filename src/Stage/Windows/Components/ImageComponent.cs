using KX;
using KX.Content;
using Stage.Drawing;

namespace Stage.Windows.Components;

/// <summary>A picture, scaled to fit its area without distortion.</summary>
public class ImageComponent : WindowComponent, ITintable
{
    public PictureId picture { get; set; }

    public Color color { get; set; } = Color.white;

    /// <summary>The colour for the parts of the picture that are painted in their owner's colour.</summary>
    public Color ownerColor { get; set; } = Color.white;

    public ColorMode colorMode { get; set; }

    public override string? description => $"image {picture}";

    public override Vector2 Measure(Vector2 available)
        => Vector2.Max(new(Theme.iconSize, Theme.iconSize), base.Measure(available));

    protected override void Draw(Painter painter)
    {
        if (picture.isEmpty) return;
        var shown = painter.pictures.Get(picture);
        painter.Draw(shown, FindPlace(shown), color, ownerColor, colorMode);
    }

    /// <summary>The area that the picture fills within this component.</summary>
    public Rect FindPlace(Picture shown)
    {
        var place = shown.size * MathF.Min(size.x / shown.size.x, size.y / shown.size.y);
        return new((size.x - place.x) / 2, (size.y - place.y) / 2, place.x, place.y);
    }
}
