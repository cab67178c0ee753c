using KX;
using KX.Content;
using KX.Content.Data;
using VL2.Database;
using VL2.Database.Values;

namespace VL2.Views.Ground;

/// <summary>
/// What a map looks like beyond its buildings. Roads, trees and the trodden ground around buildings come by themselves. Places are those of the map,
/// with y up.
/// </summary>
public sealed class MapScenery : DataAsset
{
    public GroundStyle style = null!;

    /// <summary>Parts of a large land that look like another country.</summary>
    public Region[] regions = [];
    public Shape[] water = [];

    /// <summary>Land in the middle of water or chasms.</summary>
    public Shape[] isles = [];

    /// <summary>Where armies can wade through the water.</summary>
    public Shape[] fords = [];

    /// <summary>Planks over water and chasms, which lead along their points.</summary>
    public Shape[] bridges = [];

    /// <summary>Raised land with a cliff at its lower edge.</summary>
    public Hill[] hills = [];

    /// <summary>Gorges so deep that one sees only mist in them. Bridges can cross them, too.</summary>
    public Shape[] chasms = [];

    /// <summary>Whether the sea lies down in the chasms, instead of mist.</summary>
    public bool sea;

    /// <summary>What has been dug out of the earth, on a map that lies below the ground. All else is solid there.</summary>
    public Shape[] halls = [];

    /// <summary>Thickets that the editor of maps makes obstacles of. Trees grow on those by themselves.</summary>
    public Shape[] woods = [];

    /// <summary>Where armies can climb the hills.</summary>
    public Shape[] ramps = [];
    public Patch[] patches = [];
    public Thing[] things = [];
    public Mover[] movers = [];

    /// <summary>Places that everybody shall see, though no building stands there: a landmark, or the sea.</summary>
    public Vector2[] sights = [];

    /// <summary>Gives the chance plants of a map another order.</summary>
    public int seed;

    /// <summary>How densely trees stand, from 0 to 1.</summary>
    public float trees = 0.6f;

    /// <summary>
    /// The colour that very wide screens see beyond all that is painted, such as that of more water. Without it the ground is lost in the dark there.
    /// </summary>
    public Color? beyond;

    /// <summary>Makes the same land in another country.</summary>
    public MapScenery In(GroundStyle style)
    {
        var other = Instantiate(this);
        other.style = style;
        return other;
    }

    /// <summary>A smooth area, or with a width the band along its points.</summary>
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

        /// <summary>Whether the thing shines, also at night.</summary>
        public bool lit;

        /// <summary>What rises from the thing all the time.</summary>
        public LandSpray? spray;
    }
}
