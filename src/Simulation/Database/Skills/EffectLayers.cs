using KX;
using KX.Content;
using KX.Engine;
using VL2.Database.Values;

namespace VL2.Database.Skills;

/// <summary>One of the layers that make up a visual effect. Times are in seconds.</summary>
public abstract class EffectLayer
{
    public PictureId picture;
    public EffectHeight height;

    /// <summary>The offset from the place of the effect.</summary>
    public Vector2 offset;

    /// <summary>Whether the layer belongs above a roof. Its offset fits a hut, and is raised for higher buildings.</summary>
    public bool overRoof;

    /// <summary>Whether the layer keeps its size when the effect is scaled.</summary>
    public bool fixedSize;

    /// <summary>The time from the start of the effect until the layer starts.</summary>
    public float at;

    /// <summary>Whether <see cref="at"/> counts from the end of the effect.</summary>
    public bool afterEnd;
    public float appear = 0.15f;

    /// <summary>The time after which the layer starts again, until the effect ends; 0 for never.</summary>
    public float every;

    /// <summary>How long the layer is shown before it fades. If this is negative, the layer is shown until the effect ends.</summary>
    public float lasts = -1;
    public float fade = 0.35f;
    public Color color = Color.white;

    /// <summary>How strongly the layer is tinted with the colour of the effect's owner, from 0 to 1.</summary>
    public float ownerColor;

    /// <summary>Played each time the layer starts.</summary>
    public SoundId sound;
}

/// <summary>The height at which a layer is drawn.</summary>
public enum EffectHeight
{
    Ground,

    /// <summary>On the ground, but upright: units and buildings in front of it hide it.</summary>
    Standing,

    /// <summary>In the air, over everything.</summary>
    Above,
}

/// <summary>One picture that lies, stands, falls or floats.</summary>
public sealed class EffectPicture : EffectLayer
{
    /// <summary>The height of the picture above its place, over the time since the layer started.</summary>
    public Curve? rise;

    /// <summary>The size of the picture, over the time since the layer started.</summary>
    public Curve? size;

    /// <summary>How the picture swings: the degrees to each side, the distance up and down, and the seconds for one cycle.</summary>
    public float sway;
    public float bob;
    public float swayTime = 2;

    /// <summary>The rotation speed, in degrees per second. Pictures on the ground are drawn in perspective, so they mustn't rotate.</summary>
    public float spin;

    /// <summary>The seconds for one cycle of the picture's animation; 0 if it isn't animated.</summary>
    public float moveTime;

    /// <summary>Whether the picture is mirrored when the effect moves to the left. The original picture has to face right.</summary>
    public bool followsWay;
}

/// <summary>Several copies of a picture, arranged in a circle that can rotate.</summary>
public sealed class EffectCircle : EffectLayer
{
    public int count = 16;

    /// <summary>The horizontal radius of the circle.</summary>
    public float radius = 100;

    /// <summary>The factor for the radius, over the time since the layer started.</summary>
    public Curve? growth;

    /// <summary>The size of each picture, over the time since the layer started.</summary>
    public Curve? size;

    /// <summary>The clockwise rotation speed of the circle, in degrees per second.</summary>
    public float turn;
}

/// <summary>Particles that appear at random positions in a round area. Except for the gravity, the pairs below are a minimum and a maximum.</summary>
public sealed class EffectSpray : EffectLayer
{
    /// <summary>How many particles appear when the layer starts, and how many per second after that.</summary>
    [Limits(0, 200)] public int burst;
    [Limits(0, 200)] public float rate;

    /// <summary>The horizontal radius of the area in which particles appear.</summary>
    public float radius;
    public Vector2 life = Vector2.one;
    public Vector2 speed;

    /// <summary>The directions in which particles fly, in degrees: 0 is to the right, 90 is up.</summary>
    public Vector2 direction = new(0, 360);
    public Vector2 scale = Vector2.one;
    public Vector2 angle;
    public Vector2 spin;
    public Vector2 gravity;
    public float drag;

    /// <summary>How fast turbulence moves particles to and fro, in units per second.</summary>
    [Limits(0, 1000)] public float noise;

    /// <summary>The size over the life of a particle, from birth at 0 to death at 1.</summary>
    public Curve? sizeOverLife;
    public Gradient? colorOverLife;
}
