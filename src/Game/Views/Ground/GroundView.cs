using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using System.Runtime.CompilerServices;
using VL2.Database;
using VL2.Views.Ground.Layers;

namespace VL2.Views.Ground;

/// <summary>The land of a map. Whoever shows units and buildings puts them among what stands on it, so that they hide each other.</summary>
public sealed class GroundView : Node
{
    /// <summary>The scale in which pictures are drawn on the map.</summary>
    public const float PictureScale = 1.35f;

    /// <summary>The part of a picture's height that lies below the place where it stands.</summary>
    private const float Foot = 0.14f;

    /// <summary>How much larger than its picture the light around a lamp is.</summary>
    private const float GlowSize = 2.4f;

    /// <summary>The height from which on something is a landmark, in units of the map: as high as a house.</summary>
    private const float LandmarkHeight = 160;

    /// <summary>Things that stand on a land more often than this are no landmarks, since they are strewn all over it.</summary>
    private const int MostLandmarks = 4;

    private static readonly PictureId windmill = "nature/windmill", lilies = "nature/lilies", drift = "nature/snow-drift";

    /// <summary>
    /// Plants take their time to find their places. As long as somebody has the scenery they keep them, and whoever comes while they look waits for
    /// them.
    /// </summary>
    private static readonly ConditionalWeakTable<MapScenery, Lazy<GroundDrawing>> drawn = [];

    private readonly Pictures pictures;
    private readonly GroundDrawing drawing;
    private readonly Countries countries;
    private readonly LandBeyond beyond;
    private readonly Node glows;

    public GroundView(Pictures pictures, MapHeader header, MapData map)
    {
        this.pictures = pictures;
        drawing = Draw(header, map);
        countries = new(scenery);
        beyond = Add(new LandBeyond(this, drawing));
        glows = Add(new Node());
        flat = Add(new Node());
        standing = Add(new Swarm { sortsByDepth = true });
        foreach (var plant in drawing.plants) Stand(plant);
        things = Array.ConvertAll(scenery.things, Stand);
    }

    public MapScenery scenery => drawing.scenery;

    /// <summary>What the country looks like at this place.</summary>
    public GroundStyle GetStyle(Vector2 place) => countries.At(place);

    /// <summary>All of the land that is painted: more than any screen shows.</summary>
    public Rect land => drawing.land;

    /// <summary>
    /// How near the view is, as <see cref="MapCamera.closeness"/> says. To paint the land anew for a look at something would hold the game.
    /// </summary>
    public float closeness { get; set; } = 1;

    /// <summary>What lies on the ground, below all that stands on it: shadows, marks, traces.</summary>
    public Node flat { get; }

    /// <summary>Everything that stands on the ground, the lower in front of the higher.</summary>
    public Swarm standing { get; }

    /// <summary>What was put there by hand, in the order of the scenery.</summary>
    public Sprite[] things { get; private set; }

    /// <summary>Makes sure that there is land wherever this view looks, also beyond the edges.</summary>
    public void ShowBeyond(Rect view) => beyond.Show(view);

    /// <summary>Shows other things on the same ground.</summary>
    public void Replace(MapScenery.Thing[] others)
    {
        foreach (var thing in things.Concat(glows.Children).ToArray()) thing.DestroyNow();
        things = Array.ConvertAll(others, Stand);
    }

    /// <summary>Paints the ground before it is shown, which takes its time. Any thread may do so.</summary>
    /// <param name="zoom">How large the land will be shown.</param>
    /// <param name="isExact">Whether the land will be shown just so, and not about as large. Then it is there at once.</param>
    /// <inheritdoc cref="Pictures.Prepare"/>
    public static void Prepare(Pictures pictures, MapHeader header, MapData map, float zoom, bool isExact = false, float? detail = null,
        params float[] smaller)
    {
        var drawing = Draw(header, map);
        pictures.Prepare(drawing, drawing.land.size, zoom, isExact ? drawing.scenery.style.light : null, detail, smaller);
    }

    /// <summary>The land as it is seen in battles on the map.</summary>
    public static MapScenery GetScenery(MapData map)
        => map.frontObjectSource is MapScenery scenery ? BroadBridges.Fit(scenery, map)
            : throw new InvalidDataException($"The map {map.name} has no scenery");

    /// <summary>The places on the map of what people know this land by, such as its mill.</summary>
    public IEnumerable<Rect> FindLandmarks(Pictures pictures)
        => from alike in scenery.things.GroupBy(thing => thing.picture)
           where alike.Count() <= MostLandmarks
           let size = pictures.Get(alike.Key, new(isStill: true)).size * PictureScale
           from thing in alike
           let shown = size * (thing.scale > 0 ? thing.scale : 1)
           where shown.y >= LandmarkHeight
           select new Rect(thing.at.x - shown.x / 2, thing.at.y - shown.y * Foot, shown.x, shown.y);

    /// <summary>A picture that stands at a place of the map.</summary>
    public static Sprite Stand(Picture picture, Vector2 place, float scale = 1) => new(picture)
    {
        position = place,
        depth = place.y,
        pivot = new(0.5f, Foot),
        scale = Vector2.one * (scale * PictureScale),
    };

    private Sprite Stand(MapScenery.Thing thing)
    {
        var sprite = standing.Add(Stand(Find(thing), thing.at, thing.scale > 0 ? thing.scale : 1));
        if (thing.lit) glows.Add(new Sprite(pictures.Get("effect/glow")) { position = thing.at, scale = new(GlowSize, GlowSize / 2) });
        else sprite.color = scenery.style.light * LightAt(thing.at);
        if (thing.spray is { } spray) LandFountain.Add(pictures, sprite, spray, thing.lit ? Color.white : scenery.style.light);
        if (thing.picture == windmill) sprite.Add(new WindmillSails(pictures, sprite));
        return sprite;
    }

    /// <summary>Lets a plant that grows elsewhere grow here as well, by the same light.</summary>
    internal Sprite Stand(MapScenery.Thing plant, Vector2 place)
    {
        var sprite = Stand(plant);
        (sprite.position, sprite.depth) = (place, place.y);
        return sprite;
    }

    /// <summary>Finds the picture of a thing. Where it is winter, snow lies on all that isn't warm, and nothing blooms on the ice.</summary>
    private Picture Find(MapScenery.Thing thing)
    {
        var style = GetStyle(thing.at);
        if (!style.frozen) return pictures.Get(thing.picture, new(isStill: true));
        return pictures.Get(thing.picture == lilies ? drift : thing.picture, new(isStill: true, cover: thing.lit ? null : style.cover));
    }

    private static GroundDrawing Draw(MapHeader header, MapData map)
    {
        var scenery = GetScenery(map);
        var land = GroundFrame.FindLand(header);
        return drawn.GetValue(scenery, _ => new(Plan)).Value;

        GroundDrawing Plan() => new(scenery, TroddenLand.Of(map), SpecialGround.Of(map), land, Greenery.Grow(scenery, map, land));
    }

    /// <summary>Woods are deeper here and brighter there, and those at the edges of the land leave the stage to the battle.</summary>
    private Color LightAt(Vector2 place)
    {
        var inside = GroundFrame.ToUsual(land, place);
        var fromMiddle = MathF.Max(MathF.Abs(inside.x) / 1300, MathF.Abs(inside.y) / 760);
        var dark = 0.13f * Noise.At(place.x / 90, place.y / 60) + 0.08f * float.Clamp(fromMiddle * 2 - 1, 0, 1);
        return new(1 - dark, 1 - dark * 0.85f, 1 - dark * 0.6f);
    }

    protected override void Draw(Painter painter) => painter.Draw(drawing, land, drawing.scenery.style.light, closeness);
}

/// <summary>The sails of a windmill, which turn in the same light as their mill.</summary>
internal sealed class WindmillSails : Sprite
{
    /// <summary>How fast the sails turn, in degrees a second.</summary>
    private const float Speed = -24;

    private readonly Sprite mill;

    public WindmillSails(Pictures pictures, Sprite mill) : base(pictures.Get("nature/windmill-sails"))
    {
        this.mill = mill;
        position = new(-5, 94);
        angle = mill.position.x; // each stands differently
    }

    protected override void Update(float elapsed)
    {
        angle += Speed * elapsed;
        color = mill.color;
    }
}
