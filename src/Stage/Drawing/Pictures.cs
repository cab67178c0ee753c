using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using KX;
using KX.Content;
using KX.Engine;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>All pictures by their ids. A missing or broken picture is replaced by a placeholder.</summary>
public sealed class Pictures : IDisposable
{
    private readonly ConcurrentDictionary<(PictureId id, PictureVariant kind), Picture> pictures = [];

    /// <summary>Pictures from the player's server, by their files. They are forgotten together with the files.</summary>
    private readonly ConditionalWeakTable<byte[], ConcurrentDictionary<PictureVariant, Picture>> ofServer = [];
    private readonly Lock reading = new();
    private readonly List<string> errors = [];
    private float pixelScale = 1;

    public Pictures(string folder)
    {
        (this.folder, pages) = (folder, new());
        scaledImageCache = new(pages);
        motionDetector = new(pages);
        drawingCache = new(pages, scaledImageCache);
    }

    public string folder { get; }

    /// <summary>Errors in the pictures loaded so far, each with its file.</summary>
    public IReadOnlyList<string> Errors => errors;

    /// <summary>The ids of the pictures loaded so far, except those from a server.</summary>
    public IEnumerable<PictureId> loaded => pictures.Keys.Select(picture => picture.id).Distinct().OrderBy(id => id.name, StringComparer.Ordinal);

    /// <summary>The number of bytes that all cached pictures, drawings and targets take together.</summary>
    public long bytes => pages.bytes;

    /// <summary>The ids of loaded pictures with the bytes that their renderings take, the largest last.</summary>
    public IEnumerable<(PictureId id, long bytes)> measured => pictures.GroupBy(entry => entry.Key.id, entry => entry.Value.bytes)
        .Select(picture => (picture.Key, bytes: picture.Sum())).OrderBy(picture => picture.bytes);

    internal Pages pages { get; }

    internal DrawingCache drawingCache { get; }

    internal ArtworkRenderer artworkRenderer => field ??= new(pages);

    internal ScaledImageCache scaledImageCache { get; }

    internal MotionDetector motionDetector { get; }

    /// <summary>Finds a picture by its id. Thread-safe, so that other threads can read files in advance.</summary>
    public Picture Get(PictureId id, PictureVariant variant = default)
    {
        if (ServerContent.current?.pictures.GetValueOrDefault(id) is { } file) return GetOfServer(file, id, variant);
        if (pictures.TryGetValue((id, variant), out var picture)) return picture;
        lock (reading)
        {
            if (pictures.TryGetValue((id, variant), out picture)) return picture;
            return pictures[(id, variant)] = new(id, Read(id, variant));
        }
    }

    /// <summary>The ids of all SVG files in the folder.</summary>
    public IEnumerable<PictureId> FindAll() => Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
        .Select(file => new PictureId(Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')))
        .OrderBy(id => id.name, StringComparer.Ordinal);

    /// <summary>Loads and renders pictures before they are shown.</summary>
    public void Preload(IEnumerable<PictureId> ids)
    {
        foreach (var id in ids) Get(id).GetImage(artworkRenderer, new(pixelScale, false, ColorMode.Normal, SKColors.White));
    }

    /// <summary>Renders a slow drawing in advance. Thread-safe.</summary>
    /// <param name="zoom">The scale at which the drawing will be shown.</param>
    /// <param name="tint">The colour in which the drawing will be shown; null if the colour or the exact zoom isn't known.</param>
    /// <param name="detail">
    /// The value that <see cref="Screen.detail"/> will have when the drawing is shown. Null renders the drawing for the current value and for 1.
    /// </param>
    /// <param name="smaller">Other scales at which the drawing will also be shown.</param>
    public void Prepare(IDrawing drawing, Vector2 size, float zoom, Color? tint = null, float? detail = null, params float[] smaller)
    {
        var all = pixelScale / Screen.detail;
        foreach (var scale in detail is { } share ? [all * share] : new[] { pixelScale, all }.Distinct())
            drawingCache.Prepare(drawing, size, FindResolution(zoom, scale), tint is { } color ? (zoom * scale, color.ToSkia(1)) : null,
                Array.ConvertAll(smaller, other => FindResolution(other, scale)));
    }

    /// <summary>Whether a drawing at its own size is ready to be shown without delay.</summary>
    public bool Has(IDrawing drawing, Vector2 size) => drawingCache.Has(drawing, size, FindResolution(zoom: 1, pixelScale));

    private static float FindResolution(float zoom, float pixelScale)
        => Resolution.ForDrawing(Transform2D.From(Vector2.zero, Vector2.one * (zoom * pixelScale), 0), pixelScale);

    /// <summary>Discards all images on the graphics card, which may have lost them, so that they are redrawn.</summary>
    public void DiscardImages()
    {
        if (!pages.areInMemory) pages.Clear();
    }

    /// <summary>Frees all pages. Artworks stay until their last user is gone, since other threads may still paint with them.</summary>
    public void Dispose() => pages.Clear();

    /// <summary>Starts a frame. If the device or the scale has changed, everything is redrawn.</summary>
    internal void BeginFrame(GRRecordingContext? device, float pixelScale)
    {
        if (pixelScale != this.pixelScale) pages.Clear();
        this.pixelScale = pixelScale;
        pages.BeginFrame(device);
        drawingCache.ForgetUnseen();
    }

    private Picture GetOfServer(byte[] file, PictureId id, PictureVariant variant)
        => ofServer.GetOrCreateValue(file).GetOrAdd(variant, variant => new(id, Read(id, variant, file)));

    private Artwork Read(PictureId id, PictureVariant variant, byte[]? server = null)
    {
        var file = Path.Combine(folder, id + ".svg");
        try
        {
            if (server != null) return BitmapFiles.Read(server, File.Exists(file) ? ArtworkFile.ReadSize(file) : null);
            return BitmapFiles.Read(id) ?? ArtworkFile.Read(file, variant) with { cover = variant.cover?.ToSkia() };
        }
        catch (Exception error) // Whatever a file contains, the game continues without its picture.
        {
            var message = $"{file}: {error.Message}";
            lock (errors) errors.Add(message);
            Log.Error($"A picture can't be drawn: {message}");
            return Artwork.Placeholder();
        }
    }
}
