using System.Runtime.CompilerServices;
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Views.Ground.Layers;

namespace VL2.Views.Ground;

/// <summary>
/// The land of a map. Units and buildings are added to <see cref="standing"/>, where everything is drawn in the order of its depth.
/// </summary>
public sealed class GroundView : Node
{
    /// <summary>The scale in which pictures are drawn on the map.</summary>
    public const float PictureScale = 1.35f;

    /// <summary>The part of a picture's height that lies below its position.</summary>
    private const float Foot = 0.14f;

    /// <summary>The horizontal scale of the picture that shows the light around a lamp.</summary>
    private const float GlowSize = 2.4f;

    /// <summary>The minimum height of a landmark, in units of the map: about that of a house.</summary>
    private const float LandmarkHeight = 160;

    /// <summary>Things that occur more often than this on a map aren't landmarks.</summary>
    private const int MaxLandmarks = 4;

    private static readonly PictureId windmill = "nature/windmill", lilies = "nature/lilies", drift = "nature/snow-drift";

    /// <summary>
    /// The drawing for each scenery, cached because placing the plants is slow. Threads that need the same drawing wait until it is made.
    /// </summary>
    private static readonly ConditionalWeakTable<MapScenery, Lazy<GroundDrawing>> drawn = [];

    private readonly Pictures pictures;
    private readonly GroundDrawing drawing;
    private readonly RegionStyles regionStyles;
    private readonly MirroredEdges mirroredEdges;
    private readonly Node glows;

    public GroundView(Pictures pictures, MapHeader header, MapData map)
    {
        this.pictures = pictures;
        drawing = Draw(header, map);
        regionStyles = new(scenery);
        mirroredEdges = Add(new MirroredEdges(this, drawing));
        glows = Add(new Node());
        flat = Add(new Node());
        standing = Add(new SpriteBatch { sortsByDepth = true });
        foreach (var plant in drawing.plants) CreateSprite(plant);
        things = Array.ConvertAll(scenery.things, CreateSprite);
    }

    public MapScenery scenery => drawing.scenery;

    /// <summary>The style of the land at this position.</summary>
    public GroundStyle GetStyle(Vector2 position) => regionStyles.At(position);

    /// <summary>The area of the painted land.</summary>
    public Rect land => drawing.land;

    /// <summary>
    /// The zoom factor as in <see cref="MapCamera.relativeZoom"/>. The land isn't repainted when this factor changes, because that would block the
    /// game.
    /// </summary>
    public float relativeZoom { get; set; } = 1;

    /// <summary>The layer on the ground, below everything that stands on it, for shadows, marks and tracks.</summary>
    public Node flat { get; }

    /// <summary>Everything that stands on the ground, sorted so that things further down on the map are in front.</summary>
    public SpriteBatch standing { get; }

    /// <summary>The sprites of the scenery's things, in the same order.</summary>
    public Sprite[] things { get; private set; }

    /// <summary>Extends the land if this view reaches beyond its edges.</summary>
    public void ShowBeyond(Rect view) => mirroredEdges.Show(view);

    /// <summary>Replaces the things on the land.</summary>
    public void Replace(MapScenery.Thing[] others)
    {
        foreach (var thing in things.Concat(glows.Children).ToArray()) thing.DestroyNow();
        things = Array.ConvertAll(others, CreateSprite);
    }

    /// <summary>Paints the ground in advance, since that is slow. Can be called by any thread.</summary>
    /// <param name="zoom">The scale at which the land will be shown.</param>
    /// <param name="isExact">Whether the zoom is exact, so that the land can be shown without any delay.</param>
    /// <inheritdoc cref="Pictures.Prepare"/>
    public static void Prepare(Pictures pictures, MapHeader header, MapData map, float zoom, bool isExact = false, float? detail = null,
        params float[] smaller)
    {
        var drawing = Draw(header, map);
        pictures.Prepare(drawing, drawing.land.size, zoom, isExact ? drawing.scenery.style.light : null, detail, smaller);
    }

    /// <summary>Returns the scenery of the map with widened bridges.</summary>
    public static MapScenery GetScenery(MapData map)
        => map.frontObjectSource is MapScenery scenery ? BridgeWidener.Fit(scenery, map)
            : throw new InvalidDataException($"The map {map.name} has no scenery");

    /// <summary>The areas of the map's landmarks, such as a mill.</summary>
    public IEnumerable<Rect> FindLandmarks(Pictures pictures)
        => from alike in scenery.things.GroupBy(thing => thing.picture)
           where alike.Count() <= MaxLandmarks
           let size = pictures.Get(alike.Key, new(isStill: true)).size * PictureScale
           from thing in alike
           let shown = size * (thing.scale > 0 ? thing.scale : 1)
           where shown.y >= LandmarkHeight
           select new Rect(thing.at.x - shown.x / 2, thing.at.y - shown.y * Foot, shown.x, shown.y);

    /// <summary>Creates the sprite for a thing that stands at a position of the map.</summary>
    public static Sprite CreateSprite(Picture picture, Vector2 position, float scale = 1) => new(picture)
    {
        position = position,
        depth = position.y,
        pivot = new(0.5f, Foot),
        scale = Vector2.one * (scale * PictureScale),
    };

    private Sprite CreateSprite(MapScenery.Thing thing)
    {
        var sprite = standing.Add(CreateSprite(Find(thing), thing.at, thing.scale > 0 ? thing.scale : 1));
        if (thing.lit) glows.Add(new Sprite(pictures.Get("effect/glow")) { position = thing.at, scale = new(GlowSize, GlowSize / 2) });
        else sprite.color = scenery.style.light * LightAt(thing.at);
        if (thing.spray is { } spray) LandEmitters.Add(pictures, sprite, spray, thing.lit ? Color.white : scenery.style.light);
        if (thing.picture == windmill) sprite.Add(new WindmillSails(pictures, sprite));
        return sprite;
    }

    /// <summary>Adds a copy of a plant at another position, in the same light.</summary>
    internal Sprite CreateSprite(MapScenery.Thing plant, Vector2 position)
    {
        var sprite = CreateSprite(plant);
        (sprite.position, sprite.depth) = (position, position.y);
        return sprite;
    }

    /// <summary>The picture of a thing, which can look different on frozen land.</summary>
    private Picture Find(MapScenery.Thing thing)
    {
        var style = GetStyle(thing.at);
        if (!style.frozen) return pictures.Get(thing.picture, new(isStill: true));
        return pictures.Get(thing.picture == lilies ? drift : thing.picture, new(isStill: true, cover: thing.lit ? null : style.cover));
    }

    private static GroundDrawing Draw(MapHeader header, MapData map)
    {
        var scenery = GetScenery(map);
        var land = GroundCoordinates.FindLand(header);
        return drawn.GetValue(scenery, _ => new(Plan)).Value;

        GroundDrawing Plan() => new(scenery, RoadLayout.Of(map), SpecialGround.Of(map), land, Greenery.Grow(scenery, map, land));
    }

    /// <summary>
    /// The light on a plant or another thing. It varies a little, and gets darker towards the edges of the map, to draw attention to the battle.
    /// </summary>
    private Color LightAt(Vector2 position)
    {
        var inside = GroundCoordinates.ToDefaultSize(land, position);
        var fromMiddle = MathF.Max(MathF.Abs(inside.x) / 1300, MathF.Abs(inside.y) / 760);
        var dark = 0.13f * Noise.At(position.x / 90, position.y / 60) + 0.08f * float.Clamp(fromMiddle * 2 - 1, 0, 1);
        return new(1 - dark, 1 - dark * 0.85f, 1 - dark * 0.6f);
    }

    protected override void Draw(Painter painter) => painter.Draw(drawing, land, drawing.scenery.style.light, relativeZoom);
}

/// <summary>The turning sails of a windmill.</summary>
internal sealed class WindmillSails : Sprite
{
    /// <summary>How fast the sails turn, in degrees a second.</summary>
    private const float Speed = -24;

    private readonly Sprite mill;

    public WindmillSails(Pictures pictures, Sprite mill) : base(pictures.Get("nature/windmill-sails"))
    {
        this.mill = mill;
        position = new(-5, 94);
        angle = mill.position.x; // a different angle for each mill
    }

    protected override void Update(float elapsed)
    {
        angle += Speed * elapsed;
        color = mill.color;
    }
}
