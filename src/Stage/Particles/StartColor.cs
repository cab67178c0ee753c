using KX;
using KX.Engine;

namespace Stage.Particles;

/// <summary>The colour a particle is born with: one, one of a gradient over the emitter's duration, or between two of either.</summary>
public readonly record struct StartColor(Color minColor, Color maxColor, Gradient? minGradient = null, Gradient? maxGradient = null)
{
    public static implicit operator StartColor(Color color) => new(color, color);

    /// <summary>For a moment of the emitter's duration and a chance, both from 0 to 1.</summary>
    public Color Pick(float time, float chance)
    {
        var to = maxGradient?.Evaluate(time) ?? maxColor;
        var from = minGradient?.Evaluate(time) ?? (maxGradient == null ? minColor : to);
        return Color.Lerp(from, to, chance);
    }
}
