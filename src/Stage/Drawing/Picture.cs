using KX;
using KX.Content;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A picture ready to be drawn. Get it from <see cref="Pictures"/>.</summary>
public sealed class Picture
{
    /// <summary>The factor by which a rendered picture can be enlarged before it looks blurred.</summary>
    private const float MaxStretch = 2;

    private readonly List<(RenderOptions kind, AtlasImage image)> images = [];
    private Rect? known;

    internal Picture(PictureId id, Artwork artwork)
    {
        this.id = id;
        this.artwork = artwork;
    }

    public PictureId id { get; }

    internal Artwork artwork { get; }

    /// <summary>The size in picture units.</summary>
    public Vector2 size => artwork.size;

    public IReadOnlyList<PictureMark> marks => artwork.marks;

    /// <summary>The bounds of everything in the picture that isn't transparent, in picture units.</summary>
    public Rect painted => known ??= ArtworkRenderer.FindPainted(artwork);

    /// <summary>Bytes that all current renderings of the picture take on their pages.</summary>
    internal long bytes => images.Where(entry => !entry.image.page.isFreed)
        .Sum(entry => 4L * (int)entry.image.area.Width * (int)entry.image.area.Height);

    /// <summary>Paints the picture into a drawing. Thread-safe.</summary>
    public void Paint(SKCanvas canvas, Rect place, Color tint, Color owner)
        => ArtworkRenderer.Paint(canvas, artwork, place.ToSkia(), tint.ToSkia(), owner.ToSkia());

    /// <summary>
    /// Returns a rendering of this kind, created on first use. With <paramref name="mayWait"/>, it can be an existing one at another scale.
    /// </summary>
    internal AtlasImage GetImage(ArtworkRenderer artworkRenderer, RenderOptions options, bool mayWait = false)
    {
        if (!artwork.hasOwnerColor) options = options with { owner = default };
        (RenderOptions kind, AtlasImage image)? similar = null;
        for (var i = images.Count - 1; i >= 0; i--)
        {
            var (otherKind, image) = images[i];
            if (image.page.isFreed) images.RemoveAt(i);
            else if (otherKind == options) return image;
            else if (otherKind with { scale = options.scale } == options) similar ??= images[i];
        }
        if (mayWait && similar is { } other && !artworkRenderer.CanRenderNow(options.scale, isBlurred: options.scale > MaxStretch * other.kind.scale))
            return other.image;
        var drawn = artworkRenderer.Draw(artwork, options);
        images.Add((options, drawn));
        return drawn;
    }
}
