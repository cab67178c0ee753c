using KX;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

// Pictures and drawings.
public sealed partial class Painter
{
    /// <summary>A picture stretched to the rectangle.</summary>
    public void Draw(Picture picture, Rect rect, Color tint, Color owner, Look look = Look.Normal)
        => Put(picture, space.Place(rect.center, new(rect.width / picture.size.x, rect.height / picture.size.y)), tint, owner, look);

    /// <summary>A puppet as it is now, where a picture of the same size would be.</summary>
    public void Draw(Puppet puppet, Rect rect, Color tint, Look look = Look.Normal)
    {
        var scale = rect.width / puppet.size.x;
        Put(puppet.GetPrint(scale * space.unit, look), space.Place(rect.center, new(scale, scale)), tint.ToSkia(space.alpha));
    }

    /// <summary>Many small pictures at once, in their order.</summary>
    public void Draw(ReadOnlySpan<Quad> quads) => Put(quads, SKBlendMode.SrcOver);

    /// <summary>Takes away what was drawn below, as far as the pictures are opaque: holes in fog.</summary>
    public void Erase(ReadOnlySpan<Quad> quads) => Put(quads, SKBlendMode.DstOut);

    /// <summary>A vector drawing; see <see cref="IDrawing"/>.</summary>
    public void Draw(IDrawing drawing, Rect rect, Color tint)
    {
        if (!(rect.width > 0 && rect.height > 0)) return;
        var place = space.Place(rect.center, Vector2.one);
        var print = pictures.drawings.Get(drawing, rect.size, Resolution.ForDrawing(place, pixelScale));
        Put(print, place, tint.ToSkia(space.alpha));
    }

    private void Put(ReadOnlySpan<Quad> quads, SKBlendMode blend)
    {
        foreach (ref readonly var quad in quads)
            Put(quad.picture, space.Place(quad.position, quad.scale, quad.angle), quad.color, quad.owner, Look.Normal, blend);
    }

    private void Put(Picture picture, Transform2D place, Color tint, Color owner, Look look, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        var isMirrored = place.a * place.d < place.b * place.c;
        if (isMirrored) place = place with { a = -place.a, b = -place.b };
        var kind = new PrintKind(Resolution.ForPicture(place, space.unit), isMirrored, look, owner.ToSkia(1));
        var isSeenAgain = left.Count == 0; // what is drawn beside the screen stays as it is now
        Put(picture.GetPrint(pictures.printer, kind, mayWait: space.isYUp && isSeenAgain), place, tint.ToSkia(space.alpha), blend);
    }

    /// <summary>Puts a print's middle at the place's origin.</summary>
    private void Put(Print print, in Transform2D place, SKColor tint, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        var f = 1 / print.scale;
        var ownPlace = new Transform2D(place.a * f, place.b * f, place.c * f, place.d * f, place.tx, place.ty);
        var isInMemory = pictures.pages.areInMemory;
        var isDistorted = IsDistorted(ownPlace);
        if (!isDistorted)
        {
            if (isInMemory) ChooseCopy(ref print, ref ownPlace, ref tint);
            if (isInMemory || !space.isYUp) ownPlace = AlignToPixels(ownPlace, print.middle);
        }
        canvas.Note(print, ownPlace, tint, blend);
        if (canvas.pixels == null || (isInMemory && blend == SKBlendMode.SrcOver && TryStamp(print, ownPlace, tint))) return;
        var matrix = isDistorted ? TakeDistortion(ref ownPlace) : Transform2D.identity;
        batch.Draw(canvas.pixels, print, matrix, ownPlace, tint, blend);
    }

    /// <summary>Draws it without Skia. Not where that would take away its edges: an image on a target can be full to the last pixel.</summary>
    private bool TryStamp(Print print, in Transform2D place, SKColor tint)
    {
        var isCopy = place is { a: 1, b: 0, c: 0, d: 1 } && tint.WithAlpha(255) == SKColors.White;
        if ((print.page.isKept && !isCopy) || !canvas.FindMemory(out var memory, out var clip)) return false;
        batch.Flush();
        var part = SKRectI.Truncate(print.area);
        var corner = place.Apply(new(-print.middle.X, -print.middle.Y));
        if (isCopy) Stamp.Copy(print.page.Read(), part, memory, new((int)MathF.Round(corner.x), (int)MathF.Round(corner.y)), clip, tint.Alpha);
        else Stamp.Draw(print.page.Read(), part, memory, place with { tx = corner.x, ty = corner.y }, clip, tint);
        return true;
    }

    /// <summary>
    /// One that is right as it is, or while the view zooms at least one in the right colour. A <see cref="Target"/> has none: it can be drawn
    /// anew at any time.
    /// </summary>
    private void ChooseCopy(ref Print print, ref Transform2D place, ref SKColor tint)
    {
        if (print.page.isKept) return;
        var (plain, opaque) = (SKColors.White.WithAlpha(tint.Alpha), tint.WithAlpha(255));
        if (place is not { a: > 0, b: 0 } || (tint == plain && MathF.Abs(place.a - 1) < 0.001f)) return;
        if (pictures.copies.Find(print, place.a, opaque) is { } copy)
            (print, place, tint) = (copy, Transform2D.identity with { tx = place.tx, ty = place.ty }, plain);
        else if (tint != plain && pictures.copies.Find(print, 1, opaque) is { } colored) (print, tint) = (colored, plain);
    }

    private static bool IsDistorted(in Transform2D it)
        => MathF.Abs(it.a - it.d) + MathF.Abs(it.b + it.c) > 0.002f * (MathF.Abs(it.a) + MathF.Abs(it.b));

    /// <summary>
    /// One call draws pictures turned and scaled in any way, but distorted only all alike. That is so if their space is to
    /// blame, as with shadows that fall to one side; a picture stretched by itself needs a call of its own.
    /// </summary>
    private Transform2D TakeDistortion(ref Transform2D place)
    {
        var common = space.toPixels with { tx = 0, ty = 0 };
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

    /// <summary>What is drawn in its own size stays sharp when it starts at a whole pixel, and is copied fast without a graphics card.</summary>
    private static Transform2D AlignToPixels(in Transform2D place, SKPoint middle)
    {
        if (MathF.Abs(place.a - 1) > 0.001f || place.b != 0) return place;
        return Transform2D.identity with { tx = MathF.Round(place.tx - middle.X) + middle.X, ty = MathF.Round(place.ty - middle.Y) + middle.Y };
    }
}
