using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Draws prints in the fastest way that looks right.</summary>
internal sealed class PrintDrawer(Pictures pictures, Canvas canvas, Batch batch)
{
    /// <summary>Draws a print centred at the place's origin.</summary>
    /// <param name="space">The painter's current space. The place is already converted to pixels.</param>
    /// <param name="isOfMany">Whether the print is one of many, which aren't checked for being at rest.</param>
    public void Draw(Print print, in Transform2D place, in Space space, SKColor tint, SKBlendMode blend = SKBlendMode.SrcOver, bool isOfMany = false)
    {
        var f = 1 / print.scale;
        var ownPlace = new Transform2D(place.a * f, place.b * f, place.c * f, place.d * f, place.tx, place.ty);
        var isInMemory = pictures.pages.areInMemory;
        var isDistorted = IsDistorted(ownPlace);
        if (!isDistorted)
        {
            if (isInMemory) ChooseCopy(ref print, ref ownPlace, ref tint);
            if (ownPlace is { a: > 0, b: 0 }) ownPlace = AlignToPixels(ownPlace, print, isInMemory || !space.isYUp, !isInMemory && !isOfMany);
        }
        print.page.See();
        canvas.Note(print, ownPlace, tint, blend);
        if (canvas.pixels == null || (isInMemory && blend == SKBlendMode.SrcOver && TryBlit(print, ownPlace, tint))) return;
        var matrix = isDistorted ? TakeDistortion(ref ownPlace, space.toPixels) : Transform2D.identity;
        batch.Draw(canvas.pixels, print, matrix, ownPlace, tint, blend);
    }

    /// <summary>
    /// Draws a print without Skia. Returns false if that isn't possible, such as for a scaled <see cref="Target"/>, whose edges would be cut off.
    /// </summary>
    private bool TryBlit(Print print, in Transform2D place, SKColor tint)
    {
        var isCopy = place is { a: 1, b: 0, c: 0, d: 1 } && tint.WithAlpha(255) == SKColors.White;
        if ((print.page.isKept && !isCopy) || !canvas.TryGetPixels(out var memory, out var clip)) return false;
        batch.Flush();
        var part = SKRectI.Truncate(print.area);
        var corner = place.Apply(new(-print.middle.X, -print.middle.Y));
        if (isCopy) Blitter.Copy(print.page.Read(), part, memory, new((int)MathF.Round(corner.x), (int)MathF.Round(corner.y)), clip, tint.Alpha);
        else Blitter.Draw(print.page.Read(), part, memory, place with { tx = corner.x, ty = corner.y }, clip, tint);
        return true;
    }

    /// <summary>Replaces the print by a copy in the needed scale and colour, or at least in the needed colour, if there is one.</summary>
    private void ChooseCopy(ref Print print, ref Transform2D place, ref SKColor tint)
    {
        print.page.See(); // keeps the original, too: if it were freed, both would have to be drawn again
        if (print.page.isKept) return;
        var (plain, opaque) = (SKColors.White.WithAlpha(tint.Alpha), tint.WithAlpha(255));
        if (place is not { a: > 0, b: 0 } || (tint == plain && MathF.Abs(place.a - 1) < 0.001f)) return;
        if (pictures.copies.Find(print, place.a, opaque) is { } copy)
            (print, place, tint) = (copy, Transform2D.identity with { tx = place.tx, ty = place.ty }, plain);
        else if (tint != plain && pictures.copies.Find(print, 1, opaque) is { } colored) (print, tint) = (colored, plain);
    }

    private static bool IsDistorted(in Transform2D it)
        => MathF.Abs(it.a - it.d) + MathF.Abs(it.b + it.c) > 0.002f * (MathF.Abs(it.a) + MathF.Abs(it.b));

    /// <summary>Moves the distortion of the place into the returned matrix. Prints that share a matrix can be drawn in one call.</summary>
    private static Transform2D TakeDistortion(ref Transform2D place, in Transform2D toPixels)
    {
        var common = toPixels with { tx = 0, ty = 0 };
        if (common.a * common.d < common.b * common.c) common = common with { c = -common.c, d = -common.d };
        var rest = common.Inverse().Of(place);
        if (IsDistorted(rest))
        {
            common = place with { tx = 0, ty = 0 };
            rest = common.Inverse().Of(place);
        }
        place = rest;
        return common;
    }

    /// <summary>
    /// Aligns a print to whole pixels, so that it looks sharp. A scaled print would jitter in motion, so it is aligned only at rest.
    /// </summary>
    /// <param name="isSharpInMotion">Whether an unscaled print is aligned even while it moves.</param>
    /// <param name="canRest">Whether to check if the print is at rest.</param>
    private Transform2D AlignToPixels(in Transform2D place, Print print, bool isSharpInMotion, bool canRest)
    {
        var isOwnSize = MathF.Abs(place.a - 1) <= 0.001f;
        var rest = isOwnSize && isSharpInMotion ? 1f : 0;
        if (rest == 0 && canRest) rest = pictures.motionDetector.Note(print, place);
        if (rest == 0) return place;
        var scale = isOwnSize ? 1 : place.a;
        var (x, y) = (print.middle.X * scale, print.middle.Y * scale);
        var (tx, ty) = (MathF.Round(place.tx - x) + x, MathF.Round(place.ty - y) + y);
        scale = float.Lerp(place.a, scale, rest);
        return new(scale, 0, 0, scale, float.Lerp(place.tx, tx, rest), float.Lerp(place.ty, ty, rest));
    }
}
