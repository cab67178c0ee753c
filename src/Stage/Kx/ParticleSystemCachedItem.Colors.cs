using KX.Engine;
using Stage.Particles;

namespace KX;

// Colours. Each form only acts on an emitter that was painted in that way.
public sealed partial class ParticleSystemCachedItem
{
    /// <summary>As painted, or as set since. Its alphas are what later alphas are multiplied by.</summary>
    public StartColor startColor { get; set; } = particleSystem.startColor;

    public void SetStartColor(Color color, bool alphaOnly)
    {
        if (startColor.minMaxState != MinMaxState.MaxColor) return;
        startColor = color.WithAlpha(startColor.maxColor.a);
        var shown = Shown(color, startColor.maxColor, particleSystem.startColor.maxColor, alphaOnly);
        particleSystem.startColor = shown;
        Paint(shown, alphaOnly);
    }

    public void SetStartColor(Color minColor, Color maxColor, bool alphaOnly)
    {
        if (startColor.minMaxState != MinMaxState.MinMaxColor) return;
        startColor = new(minColor.WithAlpha(startColor.minColor.a), maxColor.WithAlpha(startColor.maxColor.a));
        var current = particleSystem.startColor;
        var min = Shown(minColor, startColor.minColor, current.minColor, alphaOnly);
        var max = Shown(maxColor, startColor.maxColor, current.maxColor, alphaOnly);
        particleSystem.startColor = new(min, max);
        Paint(Color.Lerp(min, max, 0.5f), alphaOnly);
    }

    public void SetStartColor(Gradient gradient)
    {
        if (startColor.minMaxState != MinMaxState.MaxGradient) return;
        particleSystem.startColor = new(gradient);
        Paint(gradient.Evaluate(0), alphaOnly: false);
    }

    public void SetStartColor(Gradient minGradient, Gradient maxGradient)
    {
        if (startColor.minMaxState != MinMaxState.MinMaxGradient) return;
        particleSystem.startColor = new(minGradient, maxGradient);
        Paint(maxGradient.Evaluate(0), alphaOnly: false);
    }

    /// <summary>Fades what is emitted and what is in the air. Gradients keep their own alpha.</summary>
    public void SetStartAlpha(float alpha)
    {
        var (min, max) = (startColor.minColor.WithAlpha(alpha), startColor.maxColor.WithAlpha(alpha));
        SetStartColor(max, alphaOnly: true);
        SetStartColor(min, max, alphaOnly: true);
    }

    /// <summary>Fades only what is in the air.</summary>
    public void SetAlpha(float alpha) => Paint(Color.white.WithAlpha(alpha), alphaOnly: true);

    private static Color Shown(Color color, Color painted, Color current, bool alphaOnly)
        => (alphaOnly ? current : color).WithAlpha(color.a * painted.a);

    private void Paint(Color color, bool alphaOnly)
    {
        foreach (ref var particle in particleSystem.Particles)
            particle.startColor = alphaOnly ? particle.startColor.WithAlpha(color.a) : color;
    }
}
