using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Draws images in the fastest way that looks right.</summary>
internal sealed class AtlasImageDrawer(Pictures pictures, Canvas canvas, ImageBatch batch)
{
    /// <summary>Draws an image centred at the place's origin.</summary>
    /// <param name="state">The painter's current state, which <paramref name="transform"/> already takes into account.</param>
    /// <param name="isOfMany">Whether the image is one of many, which aren't checked for being at rest.</param>
    public void Draw(AtlasImage image, in Transform2D transform, in PainterState state, SKColor tint, SKBlendMode blend = SKBlendMode.SrcOver,
        bool isOfMany = false)
    {
        var f = 1 / image.scale;
        var ownPlace = new Transform2D(transform.a * f, transform.b * f, transform.c * f, transform.d * f, transform.tx, transform.ty);
        var isInMemory = pictures.pages.areInMemory;
        var isDistorted = IsDistorted(ownPlace);
        if (!isDistorted)
        {
            if (isInMemory) ChooseCopy(ref image, ref ownPlace, ref tint);
            if (ownPlace is { a: > 0, b: 0 }) ownPlace = AlignToPixels(ownPlace, image, isInMemory || !state.isYUp, !isInMemory && !isOfMany);
        }
        image.page.See();
        canvas.Note(image, ownPlace, tint, blend);
        if (canvas.pixels == null || (isInMemory && blend == SKBlendMode.SrcOver && TryBlit(image, ownPlace, tint))) return;
        var matrix = isDistorted ? TakeDistortion(ref ownPlace, state.toPixels) : Transform2D.identity;
        batch.Draw(canvas.pixels, image, matrix, ownPlace, tint, blend);
    }

    /// <summary>
    /// Draws an image without Skia. Returns false if that isn't possible, such as for a scaled <see cref="Target"/>, whose edges would be cut off.
    /// </summary>
    private bool TryBlit(AtlasImage image, in Transform2D transform, SKColor tint)
    {
        var isCopy = transform is { a: 1, b: 0, c: 0, d: 1 } && tint.WithAlpha(255) == SKColors.White;
        if ((image.page.isKept && !isCopy) || !canvas.TryGetPixels(out var memory, out var clip)) return false;
        batch.Flush();
        var part = SKRectI.Truncate(image.area);
        var corner = transform.Apply(new(-image.middle.X, -image.middle.Y));
        if (isCopy) Blitter.Copy(image.page.Read(), part, memory, new((int)MathF.Round(corner.x), (int)MathF.Round(corner.y)), clip, tint.Alpha);
        else Blitter.Draw(image.page.Read(), part, memory, transform with { tx = corner.x, ty = corner.y }, clip, tint);
        return true;
    }

    /// <summary>Replaces the image by a copy in the needed scale and colour, or at least in the needed colour, if there is one.</summary>
    private void ChooseCopy(ref AtlasImage image, ref Transform2D transform, ref SKColor tint)
    {
        image.page.See(); // keeps the original, too: if it were freed, both would have to be drawn again
        if (image.page.isKept) return;
        var (plain, opaque) = (SKColors.White.WithAlpha(tint.Alpha), tint.WithAlpha(255));
        if (transform is not { a: > 0, b: 0 } || (tint == plain && MathF.Abs(transform.a - 1) < 0.001f)) return;
        if (pictures.scaledImageCache.Find(image, transform.a, opaque) is { } copy)
            (image, transform, tint) = (copy, Transform2D.identity with { tx = transform.tx, ty = transform.ty }, plain);
        else if (tint != plain && pictures.scaledImageCache.Find(image, 1, opaque) is { } colored) (image, tint) = (colored, plain);
    }

    private static bool IsDistorted(in Transform2D it)
        => MathF.Abs(it.a - it.d) + MathF.Abs(it.b + it.c) > 0.002f * (MathF.Abs(it.a) + MathF.Abs(it.b));

    /// <summary>Moves the distortion of the place into the returned matrix. Images that share a matrix can be drawn in one call.</summary>
    private static Transform2D TakeDistortion(ref Transform2D transform, in Transform2D toPixels)
    {
        var common = toPixels with { tx = 0, ty = 0 };
        if (common.a * common.d < common.b * common.c) common = common with { c = -common.c, d = -common.d };
        var rest = common.Inverse().Of(transform);
        if (IsDistorted(rest))
        {
            common = transform with { tx = 0, ty = 0 };
            rest = common.Inverse().Of(transform);
        }
        transform = rest;
        return common;
    }

    /// <summary>
    /// Aligns an image to whole pixels, so that it looks sharp. A scaled image would jitter in motion, so it is aligned only at rest.
    /// </summary>
    /// <param name="isSharpInMotion">Whether an unscaled image is aligned even while it moves.</param>
    /// <param name="canRest">Whether to check if the image is at rest.</param>
    private Transform2D AlignToPixels(in Transform2D transform, AtlasImage image, bool isSharpInMotion, bool canRest)
    {
        var isOwnSize = MathF.Abs(transform.a - 1) <= 0.001f;
        var rest = isOwnSize && isSharpInMotion ? 1f : 0;
        if (rest == 0 && canRest) rest = pictures.motionDetector.Note(image, transform);
        if (rest == 0) return transform;
        var scale = isOwnSize ? 1 : transform.a;
        var (x, y) = (image.middle.X * scale, image.middle.Y * scale);
        var (tx, ty) = (MathF.Round(transform.tx - x) + x, MathF.Round(transform.ty - y) + y);
        scale = float.Lerp(transform.a, scale, rest);
        return new(scale, 0, 0, scale, float.Lerp(transform.tx, tx, rest), float.Lerp(transform.ty, ty, rest));
    }
}
