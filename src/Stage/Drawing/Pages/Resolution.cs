using Stage.Scene;

namespace Stage.Drawing;

/// <summary>
/// Says with how many pixels for each unit things are kept as images. There are few steps, counted from the scale of the display or of the world in
/// view: what is shown in its own size is exactly sharp, and what swells or shrinks for a moment is not drawn anew all the time.
/// </summary>
internal static class Resolution
{
    /// <summary>
    /// The scale of a picture's image, in steps of half an octave, so that it is hardly ever too coarse. What is too small to see gets no steps of
    /// its own.
    /// </summary>
    public static float ForPicture(in Transform2D place, float unit)
        => unit * float.Exp2(MathF.Max(-4, MathF.Ceiling(2 * MathF.Log2(Of(place) / unit) - 0.3f)) / 2);

    /// <summary>
    /// The scale of a drawing's image, in steps of whole octaves: drawings are dear, and rarely shown in anything but their own size.
    /// </summary>
    /// <param name="closeness">How many times as large as usual the drawing is seen for a moment.</param>
    public static float ForDrawing(in Transform2D place, float pixelScale, float closeness = 1)
        => pixelScale * float.Exp2(MathF.Round(MathF.Log2(Of(place) / closeness / pixelScale)));

    /// <summary>The scale of a place. It is never 0, since what is scaled to a point still needs an image.</summary>
    private static float Of(in Transform2D place)
        => MathF.Max(0.01f, MathF.Sqrt(MathF.Max(place.a * place.a + place.b * place.b, place.c * place.c + place.d * place.d)));
}
