using KX;
using KX.Content;
using KX.Content.Data;
using VL2.Database;
using VL2.Database.Values;

namespace VL2.Views.Ground;

/// <summary>The look of a map, except for its buildings and roads. Positions are in units of the map, with y pointing up.</summary>
public sealed class MapScenery : DataAsset
{
    public GroundStyle style = null!;

    /// <summary>Parts of a large map that have their own style.</summary>
    public Region[] regions = [];
    public Shape[] water = [];

    /// <summary>Land in the middle of water or chasms.</summary>
    public Shape[] isles = [];

    /// <summary>Where armies can cross water or woods on foot.</summary>
    public Shape[] fords = [];

    /// <summary>Bridges over water and chasms. The points of each bridge are its centre line.</summary>
    public Shape[] bridges = [];

    /// <summary>Raised land with a cliff at its lower edge.</summary>
    public Hill[] hills = [];

    /// <summary>Chasms with mist or the sea at the bottom.</summary>
    public Shape[] chasms = [];

    /// <summary>Whether the chasms contain the sea instead of mist.</summary>
    public bool sea;

    /// <summary>The halls of an underground map. Everything around them is solid earth.</summary>
    public Shape[] halls = [];

    /// <summary>Thickets, which the map editor turns into obstacles. Their trees are generated.</summary>
    public Shape[] woods = [];

    /// <summary>Where armies can climb the hills.</summary>
    public Shape[] ramps = [];
    public Patch[] patches = [];
    public Thing[] things = [];
    public MovingScenery[] movers = [];

    /// <summary>Positions that have to be visible although no building stands there, such as a landmark or the sea.</summary>
    public Vector2[] sights = [];

    /// <summary>The random seed for everything that is generated, such as plants.</summary>
    public int seed;

    /// <summary>The density of trees, from 0 to 1.</summary>
    public float trees = 0.6f;

    /// <summary>
    /// The colour beyond the painted land on very wide screens, such as the colour of the sea. If null, the ground fades to a dark colour.
    /// </summary>
    public Color? beyond;

    /// <summary>Returns the same land with another style.</summary>
    public MapScenery In(GroundStyle style)
    {
        var other = Instantiate(this);
        other.style = style;
        return other;
    }

    /// <summary>An area with a smooth outline through its points. If it has a width, it is a band of this width along the points instead.</summary>
    [ShortForm(nameof(points))]
    public class Shape
    {
        public Vector2[] points = [];
        [Limits(0, 2000)] public float width;
    }

    public sealed class Hill : Shape
    {
        [Limits(0, 500)] public float height = 50;
    }

    public sealed class Region : Shape
    {
        public GroundStyle style = null!;
    }

    public sealed class Patch : Shape
    {
        public PatchKind kind;
    }

    public enum PatchKind
    {
        Flowers,
        Wheat,
        Cabbage,
        Cobbles,
    }

    public struct Thing
    {
        public PictureId picture;
        public Vector2 at;
        [Limits(0, 10)] public float scale;

        /// <summary>Whether the thing emits light, so that it is bright at night, too.</summary>
        public bool lit;

        /// <summary>The particles that the thing emits continuously.</summary>
        public LandSpray? spray;
    }
}
