using KX;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// A ring on the land that shows the range of a skill, or the single building that it would hit. If the player points beside soldiers, the ring jumps
/// to them. It is red where the skill can't be cast.
/// </summary>
internal sealed class AimingRing : Node
{
    private const int Corners = 72, Lights = 6;
    private const float Width = 6, Edge = 3, PointRadius = 112, MinRadius = 45, JumpSpeed = 20, TurnTime = 6, HiddenFrom = 0.8f;

    /// <summary>The colour of the ring where the skill can be cast.</summary>
    public static readonly Color hits = Color.Parse("#ffd84a");

    private static readonly Color misses = Color.Parse("#ff7d66");

    private readonly Ribbon edge, band;
    private readonly float aspectRatio;
    private IModifiable? caught;

    /// <summary>The remaining offset of the ring while it jumps to another building, to soldiers or back to the pointer.</summary>
    private Vector2 jump;
    private float radius, time;

    public AimingRing(float aspectRatio)
    {
        this.aspectRatio = aspectRatio;
        (edge, band) = (Add(new Ribbon()), Add(new Ribbon()));
    }

    public void Show(SkillAim aim, Vector2 place, float elapsed)
    {
        time += elapsed;
        var only = aim.isForOne && aim.targets is [var nearest] ? nearest : null;
        var (center, wanted) = only == null ? (place, float.Max(aim.range, MinRadius)) : (only.position, PointRadius);
        var target = only ?? aim.nearbySoldier;
        if (!active)
        {
            jump = Vector2.zero;
            radius = wanted;
        }
        else if (target != caught || target is Unit) jump = position - center; // follows soldiers smoothly, although they move once a tick
        (active, caught) = (true, target);
        var step = float.Min(1, elapsed * JumpSpeed);
        jump -= jump * step;
        radius += (wanted - radius) * step;
        position = center + jump;
        var color = aim.wouldMiss ? misses : hits;
        Fill(edge, Width + 2 * Edge, _ => Theme.outline.WithAlpha(0.75f));
        Fill(band, Width,
            turn => Color.Lerp(color, Color.white, 0.6f * MathF.Max(0, MathF.Sin((turn * Lights - time * Lights / TurnTime) * MathF.Tau))));
    }

    private void Fill(Ribbon ribbon, float width, Func<float, Color> color)
    {
        ribbon.Clear();
        for (var i = 0; i <= Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Corners);
            var tint = color(i / (float)Corners);
            // fades out the ring behind the building
            if (caught is PointInfo) tint = tint.WithAlpha(tint.a * float.Clamp(1 - sin / HiddenFrom, 0, 1));
            ribbon.Add(new(cos * radius, sin * radius * aspectRatio), width, tint);
        }
    }
}

/// <summary>Marks the road that the train of the selected card would take. Light runs in the direction of the train.</summary>
internal sealed class AimingRoad : Node
{
    private const float Width = 16, Edge = 3, Step = 20, LightDistance = 180, Speed = 260, FadeDistance = 80;

    private readonly Ribbon edge, band;
    private float time;

    public AimingRoad() => (edge, band) = (Add(new Ribbon()), Add(new Ribbon()));

    public void Show(RollingPath? path, float elapsed)
    {
        time += elapsed;
        edge.Clear();
        band.Clear();
        if (path is not { } ahead) return;
        for (var way = 0f; way <= ahead.length; way += Step)
        {
            var (position, alpha) = (ahead.GetPosition(way), MathF.Min(1, way / FadeDistance)); // fades in at the building
            var light = MathF.Max(0, MathF.Sin((way - time * Speed) / LightDistance * MathF.Tau));
            edge.Add(position, Width + 2 * Edge, Theme.outline.WithAlpha(0.75f * alpha));
            band.Add(position, Width, Color.Lerp(AimingRing.hits, Color.white, 0.7f * light).WithAlpha(alpha));
        }
    }
}
