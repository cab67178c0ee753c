using KX;
using KX.Engine;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>An arrow that leaps over the land. Its head pulses, and light runs along it.</summary>
public sealed class ArrowView : Node
{
    private const int Points = 40;
    private const float HeadLength = 62, HeadWidth = 58, PulseTime = 0.45f;

    private readonly Ribbon edge;
    private readonly Ribbon band;
    private float time;

    public ArrowView()
    {
        edge = Add(new Ribbon());
        band = Add(new Ribbon());
    }

    public required Gradient colors { get; set; }
    public Vector2 from { get; set; }
    public Vector2 to { get; set; }

    /// <summary>The part of the way that is drawn, from 0 to 1.</summary>
    public float start { get; set; }
    public float end { get; set; } = 1;

    protected override void LateUpdate(float elapsed)
    {
        time += elapsed;
        edge.Clear();
        band.Clear();
        var pulse = 1 + 0.12f * MathF.Sin(time / PulseTime * MathF.PI);
        var neck = end - MathF.Min(pulse * HeadLength / Vector2.Distance(from, to), (end - start) / 2);
        for (var i = 0; i <= Points; i++) AddPoint(Arithmetic.Lerp(start, neck, i / (float)Points), 8 + 10 * neck * i / Points);
        AddPoint(neck + 0.001f, HeadWidth * pulse);
        AddPoint(end, 0);
    }

    private void AddPoint(float along, float width)
    {
        var height = MathF.Min(110, Vector2.Distance(from, to) * 0.3f);
        var place = Vector2.Lerp(from, to, along) + new Vector2(0, 4 * along * (1 - along) * height);
        var light = MathF.Pow(0.5f + 0.5f * MathF.Sin((along * 5 - time * 2) * MathF.Tau), 4);
        var appears = float.Clamp(along * 5, 0, 1);
        edge.Add(place, width + 10, Theme.outline.WithAlpha(appears));
        band.Add(place, width, Color.Lerp(colors.Evaluate(along), Color.white, light * 0.5f).WithAlpha(appears));
    }
}
