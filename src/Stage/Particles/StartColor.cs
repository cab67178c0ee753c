using KX;

namespace Stage.Particles;

/// <summary>The colours between which a particle is born with one by chance.</summary>
public readonly record struct StartColor(Color min, Color max)
{
    public static implicit operator StartColor(Color color) => new(color, color);

    /// <param name="chance">From 0 to 1.</param>
    public Color Pick(float chance) => Color.Lerp(min, max, chance);
}
