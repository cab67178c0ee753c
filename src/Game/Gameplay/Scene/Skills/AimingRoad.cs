using KX;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>Lies on the road along which a skill would send something. Light runs the way that it would go.</summary>
internal sealed class AimingRoad : Node
{
    private const float Width = 16, Edge = 3, Step = 20, LightDistance = 180, Speed = 260, FadeDistance = 80;

    private readonly Ribbon edge, band;
    private float time;

    public AimingRoad() => (edge, band) = (Add(new Ribbon()), Add(new Ribbon()));

    public void Show(RoadAhead? road, float elapsed)
    {
        time += elapsed;
        edge.Clear();
        band.Clear();
        if (road is not { } ahead) return;
        for (var way = 0f; way <= ahead.length; way += Step)
        {
            var (place, alpha) = (ahead.GetPosition(way), MathF.Min(1, way / FadeDistance)); // it comes out of a building
            var light = MathF.Max(0, MathF.Sin((way - time * Speed) / LightDistance * MathF.Tau));
            edge.Add(place, Width + 2 * Edge, Theme.outline.WithAlpha(0.75f * alpha));
            band.Add(place, Width, Color.Lerp(AimingRing.hits, Color.white, 0.7f * light).WithAlpha(alpha));
        }
    }
}
