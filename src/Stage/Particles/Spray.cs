using KX;
using KX.Content;
using KX.Engine;

namespace Stage.Particles;

/// <summary>
/// How an emitter's particles are born, move and fade. Pairs are a smallest and a largest value between which each particle draws its own; curves and
/// gradients run over a particle's life from 0 to 1.
/// </summary>
public sealed record Spray(PictureId picture)
{
    /// <summary>Particles a second while the emitter plays.</summary>
    public float rate { get; init; }

    /// <summary>Particles at once when it starts, and again at each turn of a loop.</summary>
    public int burst { get; init; }

    /// <summary>Seconds during which it emits.</summary>
    public float duration { get; init; } = 1;

    public bool loop { get; init; }

    public int maximum { get; init; } = 200;

    /// <summary>Seconds a particle lives.</summary>
    public (float min, float max) life { get; init; } = (1, 1);

    public (float min, float max) speed { get; init; }

    /// <summary>Degrees of the direction in which it flies off.</summary>
    public (float min, float max) direction { get; init; } = (0, 360);

    public (float min, float max) scale { get; init; } = (1, 1);

    /// <summary>Degrees at birth, and degrees a second from then on.</summary>
    public (float min, float max) angle { get; init; }

    public (float min, float max) spin { get; init; }

    /// <summary>Added to the velocity each second.</summary>
    public Vector2 gravity { get; init; }

    /// <summary>The share of its velocity that a particle loses each second.</summary>
    public float drag { get; init; }

    /// <summary>How fast restless air drives particles to and fro, in units a second. Flakes flutter in it, and bees seem to have a will.</summary>
    public float noise { get; init; }

    /// <summary>Particles are born anywhere in a box of this size around the box's centre.</summary>
    public Vector2 box { get; init; }

    public Vector2 boxCenter { get; init; }

    public StartColor color { get; init; } = Color.white;

    public Gradient? colorOverLife { get; init; }

    public Curve? scaleOverLife { get; init; }
}

/// <summary>The colours between which a particle is born with one by chance.</summary>
public readonly record struct StartColor(Color min, Color max)
{
    public static implicit operator StartColor(Color color) => new(color, color);

    /// <param name="chance">From 0 to 1.</param>
    public Color Pick(float chance) => Color.Lerp(min, max, chance);
}
