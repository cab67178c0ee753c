using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// A drawing in code that fits any size, such as a panel or a button. It is cached as an image, so shadows and gradients cost little. Implement it as
/// a record, so that equal drawings share one image.
/// </summary>
public interface IDrawing
{
    /// <summary>How far the drawing reaches beyond its size on every side, for shadows and outlines.</summary>
    float margin { get; }

    /// <summary>Draws at this size, with the upper left corner at (0, 0).</summary>
    void Draw(SKCanvas canvas, Vector2 size);
}
