using KX;
using KX.Content;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>A picture whose limbs can be moved separately.</summary>
public sealed class Puppet : IDisposable
{
    /// <summary>How far limbs can reach beyond the picture, in its units.</summary>
    public const float Reach = 24;

    /// <summary>The smallest visible move, in picture units.</summary>
    private const float MinMove = 0.1f;

    private readonly Pictures pictures;
    private readonly Artwork artwork;
    private Transform2D[] places = [], paintedPlaces = [];
    private (ColorMode, Color?) paintedLook;
    private AtlasImage? image;

    /// <summary>Reused for every pose: allocating several megabytes each time would be slow.</summary>
    private RasterSurface? rasterSurface;

    /// <summary>Starts in the rest pose, so the puppet can be drawn before any limb has moved.</summary>
    public Puppet(Pictures pictures, PictureId id)
    {
        (this.pictures, artwork) = (pictures, pictures.Get(id, new(isPuppet: true)).artwork);
        ResetPose();
    }

    public Vector2 size => artwork.size;

    /// <summary>The colour of a light behind the puppet that shines along its edges; null for none.</summary>
    public Color? rimColor { get; set; }

    public IReadOnlyList<PuppetGesture> gestures => artwork.gestures;

    /// <summary>Returns all limbs to the rest pose. Moves of a limb add up until this is called again.</summary>
    public void ResetPose() => places = [.. artwork.limbs.Select(_ => Transform2D.identity)];

    public void Do(PuppetGesture gesture, float moment) => gesture.Apply(this, moment);

    /// <summary>Shifts a limb, and rotates and scales it around its joint. Does nothing if the puppet has no such limb.</summary>
    public void Move(string limb, Vector2 shift, float angle = 0, float width = 1, float height = 1)
    {
        var index = Array.FindIndex(artwork.limbs, known => known.name == limb);
        if (index >= 0) Move(index, shift, angle, new(width, height));
    }

    public void Dispose()
    {
        image?.page.Dispose();
        rasterSurface?.Dispose();
        rasterSurface = null;
    }

    internal void Move(int limb, Vector2 shift, float angle, Vector2 scale)
    {
        var joint = artwork.limbs[limb].joint;
        places[limb] = places[limb].Of(Transform2D.From(joint + shift, scale, angle)).Of(Transform2D.From(-joint, Vector2.one, 0));
    }

    /// <summary>Returns the puppet's current image, redrawn if needed. The scale is in pixels per picture unit.</summary>
    internal AtlasImage GetImage(float scale, ColorMode colorMode)
    {
        var whole = size + new Vector2(Reach, Reach) * 2;
        scale = MathF.Min(scale, (pictures.pages.largestSide - 1) / MathF.Max(whole.x, whole.y));
        if (image is not { page.isFreed: false } || image.scale != scale)
        {
            Dispose();
            var pixels = whole * scale;
            image = AtlasImage.Whole(pictures.pages.Create((int)MathF.Ceiling(pixels.x), (int)MathF.Ceiling(pixels.y), isKept: true), scale, pixels);
        }
        else if ((colorMode, rimColor) == paintedLook && !HasMoved()) return image;
        rasterSurface ??= new RasterSurface(image.page.size.Width, image.page.size.Height);
        Paint(rasterSurface.canvas, scale, colorMode);
        if (rimColor is { } color) RimLight.Draw(rasterSurface, color.ToSkia(1), scale);
        image.page.Put(rasterSurface, rasterSurface.area, default);
        (paintedPlaces, paintedLook) = ([.. places], (colorMode, rimColor));
        return image;
    }

    private void Paint(SKCanvas canvas, float scale, ColorMode colorMode)
    {
        canvas.Clear();
        canvas.Save();
        canvas.Scale(scale);
        canvas.Translate(Reach, Reach);
        using var colors = new SKPaint { ColorFilter = colorMode == ColorMode.Grey ? ArtworkRenderer.Grey : null };
        if (colorMode == ColorMode.Grey) canvas.SaveLayer(colors);
        foreach (var layer in artwork.layers)
        {
            canvas.Save();
            if (layer.limb >= 0) canvas.Concat(PlaceOf(layer.limb).ToSkia());
            canvas.DrawPicture(layer.picture);
            canvas.Restore();
        }
        if (colorMode == ColorMode.Grey) canvas.Restore();
        canvas.Restore();
    }

    private Transform2D PlaceOf(int limb)
    {
        var parent = artwork.limbs[limb].parent;
        return parent < 0 ? places[limb] : PlaceOf(parent).Of(places[limb]);
    }

    /// <summary>
    /// Whether a limb has moved visibly since the puppet was last drawn. Checks two opposite corners of the picture, since corners move the most.
    /// </summary>
    private bool HasMoved()
    {
        for (var i = 0; i < places.Length; i++)
            if ((places[i].Apply(size) - paintedPlaces[i].Apply(size)).magnitude
                + (places[i].Apply(default) - paintedPlaces[i].Apply(default)).magnitude > MinMove) return true;
        return false;
    }
}
