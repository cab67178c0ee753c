using KX;
using KX.Engine;

namespace Stage.Particles;

/// <summary>What a start colour is made of.</summary>
public enum MinMaxState
{
    /// <summary>One colour.</summary>
    MaxColor,

    /// <summary>One gradient over the emitter's duration.</summary>
    MaxGradient,

    /// <summary>By chance between two colours.</summary>
    MinMaxColor,

    /// <summary>By chance between two gradients.</summary>
    MinMaxGradient,
}

/// <summary>The colour a particle is born with. What its state does not use stays at its default.</summary>
public readonly record struct StartColor
{
    public StartColor(Color color) => (minMaxState, minColor, maxColor) = (MinMaxState.MaxColor, color, color);

    public StartColor(Color min, Color max) => (minMaxState, minColor, maxColor) = (MinMaxState.MinMaxColor, min, max);

    public StartColor(Gradient gradient) => (minMaxState, maxGradient) = (MinMaxState.MaxGradient, gradient);

    public StartColor(Gradient min, Gradient max)
        => (minMaxState, minGradient, maxGradient) = (MinMaxState.MinMaxGradient, min, max);

    public MinMaxState minMaxState { get; }
    public Color minColor { get; }

    /// <summary>The upper colour, or the only one.</summary>
    public Color maxColor { get; }

    public Gradient? minGradient { get; }

    /// <summary>The upper gradient, or the only one.</summary>
    public Gradient? maxGradient { get; }

    public static implicit operator StartColor(Color color) => new(color);

    /// <summary>For a moment of the emitter's duration and a chance, both from 0 to 1.</summary>
    public Color Pick(float time, float chance) => minMaxState switch
    {
        MinMaxState.MaxGradient => maxGradient!.Evaluate(time),
        MinMaxState.MinMaxColor => Color.Lerp(minColor, maxColor, chance),
        MinMaxState.MinMaxGradient => Color.Lerp(minGradient!.Evaluate(time), maxGradient!.Evaluate(time), chance),
        _ => maxColor,
    };
}
