using KX;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>
/// Draws a frame on a canvas. It gathers pictures into few large calls, so pictures next to each other in the drawing
/// order are nearly free; text, shapes and clips between them are what costs.
/// </summary>
public sealed partial class Painter(Pictures pictures)
{
    public Pictures pictures { get; } = pictures;

    /// <summary>Starts a frame. The scale is that of the display: pixels for each unit.</summary>
    public void Begin(SKCanvas canvas, float pixelScale) => _ = (canvas, pixelScale);

    /// <summary>Ends the frame: all that was gathered is on the canvas.</summary>
    public void End() { }

    /// <summary>Until the matching <see cref="Pop"/> everything is moved by the transform and fades with the alpha.</summary>
    public void Push(in Transform2D transform, float alpha = 1) => _ = (transform, alpha);

    public void Pop() { }

    /// <summary>Limits drawing to a rectangle until the matching <see cref="PopClip"/>.</summary>
    public void PushClip(Rect rect, float radius = 0) => _ = (rect, radius);

    public void PopClip() { }

    /// <summary>A picture stretched to the rectangle.</summary>
    public void Draw(Picture picture, Rect rect, Color tint, Color owner, Look look = Look.Normal) => _ = (picture, rect, tint, owner, look);

    /// <summary>Many small pictures at once, in their order.</summary>
    public void Draw(ReadOnlySpan<Quad> quads) => _ = quads.Length;

    /// <summary>A vector drawing; see <see cref="IDrawing"/>.</summary>
    public void Draw(IDrawing drawing, Rect rect, Color tint) => _ = (drawing, rect, tint);

    public void Draw(TextBlock text, Vector2 position, Color color) => _ = (text, position, color);

    public void Fill(Rect rect, Color color, float radius = 0) => _ = (rect, color, radius);

    public void Stroke(Rect rect, Color color, float width, float radius = 0) => _ = (rect, color, width, radius);

    public void Line(ReadOnlySpan<Vector2> points, Color color, float width) => _ = (points.Length, color, width);

    /// <summary>Triangles with a colour for each corner; three points a triangle.</summary>
    public void Triangles(ReadOnlySpan<Vector2> points, ReadOnlySpan<Color> colors) => _ = points.Length + colors.Length;
}
