using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// A vector drawing in code that fits any size: panels, buttons, frames. It is drawn once for each size and cached as an image, so shadows and
/// gradients cost little. Make it a record, so that equal drawings share one image.
/// </summary>
public interface IDrawing
{
    /// <summary>How far the drawing reaches beyond its size on every side, for shadows and outlines.</summary>
    float margin { get; }

    /// <summary>Draws into a rectangle from (0, 0) to the size.</summary>
    void Draw(SKCanvas canvas, Vector2 size);
}
