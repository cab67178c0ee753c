using Stage.Scene;

namespace Stage.Drawing;

/// <summary>
/// Chooses the scales at which images are cached. Only a few scales are possible, so an image that grows or shrinks for a moment isn't redrawn in
/// each frame. One of them is exactly the scale of the screen or of the zoomed world, so images at their own size are sharp.
/// </summary>
internal static class Resolution
{
    /// <summary>
    /// The scale of a picture's image, in steps by a factor of √2, mostly rounded up so that it is rarely blurred. Tiny pictures share one step.
    /// </summary>
    public static float ForPicture(in Transform2D transform, float unit)
        => unit * float.Exp2(MathF.Max(-4, MathF.Ceiling(2 * MathF.Log2(Of(transform) / unit) - 0.3f)) / 2);

    /// <summary>
    /// The scale of a drawing's image, in steps by a factor of 2: drawings are expensive, and rarely shown at another size than their own.
    /// </summary>
    /// <param name="closeness">The factor by which the view has zoomed in. It doesn't raise the resolution.</param>
    public static float ForDrawing(in Transform2D transform, float pixelScale, float closeness = 1)
        => pixelScale * float.Exp2(MathF.Round(MathF.Log2(Of(transform) / closeness / pixelScale)));

    /// <summary>The scale of a place. It is never 0, since a picture that is scaled to a point still needs an image.</summary>
    private static float Of(in Transform2D transform)
        => MathF.Max(0.01f,
            MathF.Sqrt(MathF.Max(transform.a * transform.a + transform.b * transform.b, transform.c * transform.c + transform.d * transform.d)));
}
