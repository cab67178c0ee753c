using KX;
using KX.Engine;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>An arrow that leaps over the land. Its head pulses, and light runs along it.</summary>
public sealed class ArrowView : Node
{
    private const int Points = 40;
    private const float MaxHeight = 110, HeadLength = 62, HeadWidth = 54, Edge = 5, PulseTime = 0.45f;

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
        Fill(edge, Edge);
        Fill(band, 0);
    }

    /// <param name="margin">By how much it is larger on every side.</param>
    private void Fill(Ribbon ribbon, float margin)
    {
        ribbon.Clear();
        var length = MathF.Max(1, Vector2.Distance(from, to));
        var pulse = 1 + 0.12f * MathF.Sin(time / PulseTime * MathF.PI);
        var neck = end - MathF.Min(pulse * HeadLength / length, (end - start) / 2);
        for (var i = 0; i <= Points; i++) Add(Arithmetic.Lerp(start, neck, i / (float)Points), 8 + 10 * neck * i / Points + 2 * margin);
        Add(neck - margin / length, HeadWidth * pulse + 3 * margin);
        Add(end + 2 * margin / length, 0);

        void Add(float along, float width) => ribbon.Add(FindPlace(along), width, margin > 0 ? Fade(Theme.outline, along) : FindColor(along));
    }

    /// <summary>It leaps to the side. Straight up the screen a leap would hide the head behind its top.</summary>
    private Vector2 FindPlace(float along)
        => Vector2.Lerp(from, to, along) + new Vector2(0, 4 * along * (1 - along) * MathF.Min(MaxHeight, MathF.Abs(to.x - from.x) * 0.3f));

    private Color FindColor(float along)
    {
        var light = MathF.Pow(0.5f + 0.5f * MathF.Sin((along * 5 - time * 2) * MathF.Tau), 4);
        return Fade(Color.Lerp(colors.Evaluate(along), Color.white, light * 0.5f), along);
    }

    /// <summary>It comes out of the building where it starts.</summary>
    private static Color Fade(Color color, float along) => color.WithAlpha(float.Clamp(along * 5, 0, 1));
}
