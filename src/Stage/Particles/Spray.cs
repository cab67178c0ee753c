using KX;
using KX.Content;
using KX.Engine;

namespace Stage.Particles;

/// <summary>
/// How an emitter's particles appear, move and fade. Pairs are ranges from which each particle gets a random value. Curves and gradients run over a
/// particle's life from 0 to 1.
/// </summary>
public sealed record Spray(PictureId picture)
{
    /// <summary>Particles per second.</summary>
    public float rate { get; init; }

    /// <summary>Particles emitted at once at the start, and again at the start of each loop.</summary>
    public int burst { get; init; }

    /// <summary>Seconds for which particles are emitted. If the emitter loops, this is the length of a loop.</summary>
    public float duration { get; init; } = 1;

    public bool loop { get; init; }

    public int maximum { get; init; } = 200;

    /// <summary>Seconds a particle lives.</summary>
    public (float min, float max) life { get; init; } = (1, 1);

    public (float min, float max) speed { get; init; }

    /// <summary>The initial direction in degrees.</summary>
    public (float min, float max) direction { get; init; } = (0, 360);

    public (float min, float max) scale { get; init; } = (1, 1);

    /// <summary>The initial angle in degrees. <see cref="spin"/> is the rotation in degrees per second.</summary>
    public (float min, float max) angle { get; init; }

    public (float min, float max) spin { get; init; }

    /// <summary>Added to the velocity each second.</summary>
    public Vector2 gravity { get; init; }

    /// <summary>The air resistance. Particles lose half their speed in about 0.7 / drag seconds.</summary>
    public float drag { get; init; }

    /// <summary>The highest speed at which turbulence moves particles, in units per second.</summary>
    public float noise { get; init; }

    /// <summary>Particles appear anywhere in a box of this size around the <see cref="boxCenter"/>.</summary>
    public Vector2 box { get; init; }

    public Vector2 boxCenter { get; init; }

    public StartColor color { get; init; } = Color.white;

    public Gradient? colorOverLife { get; init; }

    public Curve? scaleOverLife { get; init; }
}

/// <summary>A range of colours from which each particle gets a random one.</summary>
public readonly record struct StartColor(Color min, Color max)
{
    public static implicit operator StartColor(Color color) => new(color, color);

    /// <param name="chance">From 0 to 1.</param>
    public Color Pick(float chance) => Color.Lerp(min, max, chance);
}
