using KX;
using KX.Content;
using KX.Content.Data;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>The colours and plants of a kind of landscape, which several maps can share.</summary>
public sealed class GroundStyle : DataAsset
{
    public Color ground;

    /// <summary>Colours of soft patches on the ground, lighter and darker ones.</summary>
    public Color[] tones = [];

    /// <summary>Small strokes all over the ground, such as grass or ripples of sand.</summary>
    public Marks marks;
    public Color mark;

    public Color path;
    public Color pathEdge;

    public Color water;
    public Color deepWater;
    public Color shore;
    public bool frozen;

    public Color rock;

    /// <summary>The colour of what covers roofs, such as snow; null for bare roofs.</summary>
    public Color? cover;

    /// <summary>The plants of the woods. A plant that is listed twice is twice as frequent.</summary>
    public PictureId[] trees = [];

    /// <summary>Bushes, rocks and the like, which stand where nobody walks.</summary>
    public PictureId[] undergrowth = [];

    /// <summary>Plants that also grow where armies walk.</summary>
    public PictureId[] flowers = [];

    /// <summary>The colour of tall grass; null for green.</summary>
    [StringPopup("#9fc08a", "#c8b45c", "#d59a52", "#d9ae4a")]
    public string? tallGrass;

    /// <summary>The colour of the ferns or dry tufts that hide armies from towers.</summary>
    public Color fern = Color.Parse("#4d8a58");

    /// <summary>The light on land and plants. In matches, buildings and units aren't affected, so that they stand out at night.</summary>
    public Color light = Color.white;

    /// <summary>The particles that the wind carries over the land.</summary>
    public AirParticles air;

    /// <summary>The style of the same landscape in the other season, winter or summer; null if there is none.</summary>
    public GroundStyle? otherSeason;

    /// <summary>Whether both styles show the same landscape in the same season. The light may differ.</summary>
    public bool IsLike(GroundStyle other) => ground == other.ground;

    public enum Marks
    {
        Grass,
        Ripples,
        Drifts,
        Leaves,
    }

    public enum AirParticles
    {
        Leaves,
        Petals,
        Confetti,
        Snow,
        Fireflies,
        Sand,
        Mist,
        Embers,
    }
}
