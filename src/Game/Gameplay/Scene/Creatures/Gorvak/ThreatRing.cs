using KX;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Closes around a place that will be hit, or opens around one from which something will go out.</summary>
internal sealed class ThreatRing : Node
{
    private const int Corners = 60;
    private const float Width = 8, Edge = 3, Beat = 0.5f;

    private readonly Ribbon edge, band;
    private readonly Color color;
    private readonly float from, to, flatness;
    private float time, shown;

    /// <param name="from">Its radius at first, and when it happens.</param>
    public ThreatRing(GameplayComponent root, Vector2 place, Color color, float from, float to)
    {
        (position, this.color, this.from, this.to, flatness) = (place, color, from, to, root.battle.parameters.world.aspectRatio);
        (edge, band) = (Add(new Ribbon()), Add(new Ribbon()));
    }

    /// <summary>From 0 to 1. It goes when nobody sets it any more.</summary>
    public float? progress { get; set; }

    /// <returns>Whether it has gone.</returns>
    public bool Step(float elapsed)
    {
        time += elapsed;
        shown = progress ?? shown;
        alpha = progress != null ? float.Min(1, time * 4) : alpha - elapsed * 4;
        progress = null;
        var radius = float.Lerp(from, to, shown) + 5 * MathF.Sin(time / Beat * MathF.Tau);
        Fill(edge, radius, Width + 2 * Edge, Theme.outline.WithAlpha(0.75f));
        Fill(band, radius, Width, Color.Lerp(color, Color.white, 0.25f));
        return alpha <= 0;
    }

    private void Fill(Ribbon ribbon, float radius, float width, Color tint)
    {
        ribbon.Clear();
        for (var i = 0; i <= Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Corners);
            ribbon.Add(new(cos * radius, sin * radius * flatness), width, tint);
        }
    }
}
