using KX;
using KX.Content;
using KX.Engine;
using VL2.Database.Values;

namespace VL2.Database.Skills;

/// <summary>One layer of a look: looks of effects are made of several. Times are in seconds.</summary>
public abstract class EffectLayer
{
    public PictureId picture;
    public EffectHeight height;

    /// <summary>How far the layer lies from the place of the effect.</summary>
    public Vector2 offset;

    /// <summary>The layer belongs over a roof: it is drawn for a hut, and lies higher at a castle by as much as that is higher.</summary>
    public bool overRoof;

    /// <summary>The layer has the same size for every range.</summary>
    public bool fixedSize;

    /// <summary>The time from the beginning of the effect until the layer begins.</summary>
    public float at;

    /// <summary>The time counts from the end of the effect instead.</summary>
    public bool afterEnd;
    public float appear = 0.15f;

    /// <summary>The time after which the layer begins anew, again and again until the effect ends; 0 if it doesn't.</summary>
    public float every;

    /// <summary>How long the layer is there; below 0 as long as the effect.</summary>
    public float lasts = -1;
    public float fade = 0.35f;
    public Color color = Color.white;

    /// <summary>How far the layer takes on the colour of the player who has cast the skill, from 0 to 1.</summary>
    public float ownerColor;

    /// <summary>What is heard each time the layer begins.</summary>
    public SoundId sound;
}

/// <summary>Where a layer lies. Everything that lies on the ground is drawn twice as wide as high.</summary>
public enum EffectHeight
{
    Ground,

    /// <summary>Units and buildings in front of it hide it.</summary>
    Standing,

    /// <summary>In the air, over everything.</summary>
    Above,
}

/// <summary>One picture that lies, stands, falls or floats.</summary>
public sealed class EffectPicture : EffectLayer
{
    /// <summary>How high the picture is over its place, from when the layer begins.</summary>
    public Curve? rise;

    /// <summary>How large the picture is, from when the layer begins.</summary>
    public Curve? size;

    /// <summary>How many degrees the picture swings to each side, how far it goes up and down, and the seconds in which it does so once.</summary>
    public float sway;
    public float bob;
    public float swayTime = 2;

    /// <summary>How fast the picture turns, in degrees a second. What lies on the ground can't turn.</summary>
    public float spin;

    /// <summary>The seconds that the movement of the picture takes; 0 if it doesn't move.</summary>
    public float moveTime;

    /// <summary>The picture is painted as it goes to the right. On its way to the left it is turned round, and rolls the other way.</summary>
    public bool followsWay;
}

/// <summary>Small pictures on the edge of the area, which go around it.</summary>
public sealed class EffectCircle : EffectLayer
{
    public int count = 16;

    /// <summary>The radius of the circle from its middle to its side.</summary>
    public float radius = 100;

    /// <summary>How the radius grows, from when the layer begins.</summary>
    public Curve? growth;

    /// <summary>How large each picture is, from when the layer begins.</summary>
    public Curve? size;

    /// <summary>How fast the circle turns, in degrees a second; below 0 to the right.</summary>
    public float turn;
}

/// <summary>Particles that are born within the area. Pairs are the smallest and the largest value.</summary>
public sealed class EffectSpray : EffectLayer
{
    /// <summary>How many particles come when the layer begins, and how many in each second from then on.</summary>
    [Limits(0, 200)] public int burst;
    [Limits(0, 200)] public float rate;

    /// <summary>The distance from the middle to the side of the ground on which particles are born.</summary>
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

    /// <summary>How fast restless air drives particles to and fro, in units a second.</summary>
    [Limits(0, 1000)] public float noise;

    /// <summary>The size over the life of a particle, from birth at 0 to death at 1.</summary>
    public Curve? sizeOverLife;
    public Gradient? colorOverLife;
}
