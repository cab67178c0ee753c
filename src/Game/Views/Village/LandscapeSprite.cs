using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views;

/// <summary>A picture that stands, hangs or flies in the landscape.</summary>
internal sealed class LandscapeSprite(PictureId picture, bool isStill = false) : Node
{
    /// <summary>The position of a picture's foot, from 0 at the top of the picture to 1 at its bottom.</summary>
    public const float Foot = 0.88f;

    public PictureId picture { get; set; } = picture;

    /// <summary>The colour of the roof and the flag, where the picture has one.</summary>
    public Color owner { get; set; } = Color.white;

    /// <summary>The colour of the snow or sand on the picture; null for none.</summary>
    public Color? cover { get; set; }

    public Color light { get; set; } = Color.white;

    /// <summary>How much the haze hides the picture, from 0 to 1.</summary>
    public float haze { get; init; }

    /// <summary>Sets the size to that of the picture.</summary>
    public void Fit(Pictures pictures) => size = Find(pictures).size;

    protected override void Draw(Painter painter)
    {
        var shown = Find(painter.pictures);
        size = shown.size;
        painter.Draw(shown, rect, light.WithAlpha(1 - haze), owner);
    }

    private Picture Find(Pictures pictures) => pictures.Get(picture, new(isStill, cover: cover));
}
