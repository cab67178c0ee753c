using KX;
using KX.Content;
using KX.Content.Data;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>The colours and plants of a kind of country, which several maps can share.</summary>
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

    /// <summary>What has settled on roofs, such as snow. Without it they are bare.</summary>
    public Color? cover;

    /// <summary>What grows where nobody walks. One that is named twice is twice as frequent.</summary>
    public PictureId[] trees = [];

    /// <summary>Small plants between the trees.</summary>
    public PictureId[] undergrowth = [];

    /// <summary>Plants that grow also where armies walk.</summary>
    public PictureId[] flowers = [];

    /// <summary>The colour of tall grass, which is green without it.</summary>
    [StringPopup("#9fc08a", "#c8b45c", "#d59a52", "#d9ae4a")]
    public string? tallGrass;

    /// <summary>The colour of ferns, or of dry tufts, where armies are hidden from towers.</summary>
    public Color fern = Color.Parse("#4d8a58");

    /// <summary>Falls on land and plants, but not on what matters in a battle: so it stands out at night.</summary>
    public Color light = Color.white;

    /// <summary>What the wind carries over the land.</summary>
    public Air air;

    /// <summary>What the same land looks like when people choose winter instead of summer, or the other way round.</summary>
    public GroundStyle? otherSeason;

    /// <summary>Whether both show the same country in the same season, though perhaps not by the same light.</summary>
    public bool IsLike(GroundStyle other) => ground == other.ground;

    public enum Marks
    {
        Grass,
        Ripples,
        Drifts,
        Leaves,
    }

    public enum Air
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
