using KX;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

// Offscreen images.
public sealed partial class Painter
{
    private readonly Stack<(SKCanvas? pixels, PainterState state)> left = new();

    /// <summary>Pixels per unit of what is drawn on: the screen, a camera's world or a target.</summary>
    public float zoom => state.unit;

    /// <summary>
    /// Clears the target and draws on it until the matching <see cref="EndTarget"/>. Its upper left corner is (0, 0), regardless of earlier
    /// transforms.
    /// </summary>
    public void BeginTarget(Target target)
    {
        batch.Flush();
        left.Push((canvas.pixels, state));
        var scale = MathF.Min(zoom * target.detail, (pictures.pages.largestSide - 1) / MathF.Max(target.size.x, target.size.y));
        if (target.isEmpty || target.image!.scale != scale)
        {
            target.Dispose();
            target.image = CreateImage(target.size, scale);
        }
        canvas.pixels = target.image!.page.Open();
        canvas.pixels.Clear();
        canvas.Save();
        state = new(Transform2D.From(Vector2.zero, Vector2.one * target.image.scale, 0), 1, target.image.scale);
    }

    public void EndTarget()
    {
        batch.Flush();
        canvas.Restore();
        (canvas.pixels, state) = left.Pop();
    }

    /// <summary>Draws the target's image, stretched to the rectangle.</summary>
    public void Draw(Target target, Rect rect, Color tint)
    {
        if (target.isEmpty) return;
        var transform = state.Place(rect.center, new(rect.width / target.size.x, rect.height / target.size.y));
        images.Draw(target.image!, transform, state, tint.ToSkia(state.alpha));
    }

    /// <summary>Copies a part of the image drawn so far to the target. The part is given in the current space.</summary>
    /// <returns>False if nothing was copied, because the frame is only hashed or the part is outside the image.</returns>
    public bool Copy(Rect part, Target target)
    {
        batch.Flush();
        if (canvas.pixels?.Surface is not { } surface) return false;
        using var seen = surface.Snapshot(SKRectI.Round(state.toPixels.ToSkia().MapRect(part.ToSkia())));
        if (seen == null) return false;
        using var replace = new SKPaint { BlendMode = SKBlendMode.Src };
        BeginTarget(target);
        canvas.pixels.ResetMatrix();
        canvas.pixels.DrawImage(seen, target.image!.area, new SKSamplingOptions(SKFilterMode.Linear), replace);
        EndTarget();
        return true;
    }

    private AtlasImage CreateImage(Vector2 size, float scale)
    {
        var pixels = size * scale;
        var page = pictures.pages.Create((int)MathF.Ceiling(pixels.x), (int)MathF.Ceiling(pixels.y), isKept: true);
        return AtlasImage.Whole(page, scale, pixels);
    }
}
