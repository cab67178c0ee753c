using KX;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

// Pictures and drawings.
public sealed partial class Painter
{
    /// <summary>A picture stretched to the rectangle.</summary>
    public void Draw(Picture picture, Rect rect, Color tint, Color owner, ColorMode colorMode = ColorMode.Normal)
        => Put(picture, state.Place(rect.center, new(rect.width / picture.size.x, rect.height / picture.size.y)), tint, owner, colorMode);

    /// <summary>A puppet in its current pose. The rectangle is that of its picture, beyond which limbs can reach.</summary>
    public void Draw(Puppet puppet, Rect rect, Color tint, ColorMode colorMode = ColorMode.Normal)
    {
        var scale = rect.width / puppet.size.x;
        images.Draw(puppet.GetImage(scale * state.unit, colorMode), state.Place(rect.center, new(scale, scale)), state, tint.ToSkia(state.alpha));
    }

    /// <summary>Many small pictures at once, in their order.</summary>
    public void Draw(ReadOnlySpan<Quad> quads) => Put(quads, SKBlendMode.SrcOver);

    /// <summary>Erases what was drawn below the pictures. The more opaque a picture is, the more it erases.</summary>
    public void Erase(ReadOnlySpan<Quad> quads) => Put(quads, SKBlendMode.DstOut);

    /// <summary>A drawing in the rectangle, with its margin outside.</summary>
    /// <param name="closeness">The factor by which the view has zoomed in. The drawing is then stretched instead of being rendered again.</param>
    /// <param name="mirror">-1 for each axis that is mirrored, otherwise 1.</param>
    public void Draw(IDrawing drawing, Rect rect, Color tint, float closeness = 1, Vector2? mirror = null)
    {
        if (!(rect.width > 0 && rect.height > 0)) return;
        var transform = state.Place(rect.center, mirror ?? Vector2.one);
        var image = pictures.drawingCache.Get(drawing, rect.size, Resolution.ForDrawing(transform, pixelScale, closeness));
        images.Draw(image, transform, state, tint.ToSkia(state.alpha));
    }

    /// <summary>Multiplies everything below by the colours of the drawing, like light.</summary>
    public void Shade(IDrawing light, Rect rect)
    {
        var transform = state.Place(rect.center, Vector2.one);
        var image = pictures.drawingCache.Get(light, rect.size, Resolution.ForDrawing(transform, pixelScale, closeness: 1));
        images.Draw(image, transform, state, Color.white.ToSkia(state.alpha), SKBlendMode.Multiply);
    }

    private void Put(ReadOnlySpan<Quad> quads, SKBlendMode blend)
    {
        foreach (ref readonly var quad in quads)
            Put(quad.picture, state.Place(quad.position, quad.scale, quad.angle), quad.color, quad.owner, ColorMode.Normal, blend, isOfMany: true);
    }

    private void Put(Picture picture, Transform2D transform, Color tint, Color owner, ColorMode colorMode, SKBlendMode blend = SKBlendMode.SrcOver,
        bool isOfMany = false)
    {
        var isMirrored = transform.a * transform.d < transform.b * transform.c;
        if (isMirrored) transform = transform with { a = -transform.a, b = -transform.b };
        var options = new RenderOptions(Resolution.ForPicture(transform, state.unit), isMirrored, colorMode, owner.ToSkia(1));
        var isSeenAgain = left.Count == 0; // a render target might not be redrawn soon, so its pictures can't wait for a better rendering
        var image = picture.GetImage(pictures.artworkRenderer, options, mayWait: state.isYUp && isSeenAgain);
        images.Draw(image, transform, state, tint.ToSkia(state.alpha), blend, isOfMany);
    }
}
