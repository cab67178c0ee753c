using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene.Skills;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>
/// Marks the buildings that the giant aims at, while the players can still react. An attack that spreads from the giant himself is marked around him.
/// </summary>
internal sealed class GorvakThreats(GameplayComponent root, GorvakBoss gorvak) : Node
{
    /// <summary>
    /// The radii of the rings. The ring around a building shrinks from Wide to Narrow until the spell hits. The ring around the giant's own platform
    /// grows from Platform to Beyond.
    /// </summary>
    private const float Wide = 260, Narrow = 105, Platform = 290, Beyond = 480;

    private readonly Dictionary<PointInfo, (ThreatRing ring, ThreatSign sign)> marks = [];
    private ThreatRing? own;

    protected override void Update(float elapsed)
    {
        if (gorvak.spell is var (action, strength, flight)) Show(action, (strength + flight) / 2);
        foreach (var (point, (ring, sign)) in marks)
        {
            var isRingGone = ring.Step(elapsed);
            var isSignGone = sign.Step(elapsed);
            if (!isRingGone || !isSignGone) continue;
            marks.Remove(point);
            ring.Destroy();
            sign.Destroy();
        }
        if (own?.Step(elapsed) != true) return;
        own.Destroy();
        own = null;
    }

    /// <param name="progress">The progress until the hit, from 0 to 1.</param>
    private void Show(GorvakAction action, float progress)
    {
        var targets = gorvak.values.script.targets;
        if (action is CastRingSkill)
        {
            var size = gorvak.config.size;
            own ??= root.layers.flat.Add(new ThreatRing(root, gorvak.config.position, action.glow, Platform * size, Beyond * size));
            own.progress = progress;
        }
        for (var i = 0; i < targets.count; i++)
        {
            var point = targets.Get(root.battle, i);
            if (point.index >= root.points.Count) continue; // buildings outside the map aren't shown
            if (!marks.TryGetValue(point, out var mark)) marks[point] = mark = Mark(point, action);
            mark.ring.progress = mark.sign.progress = progress;
        }
    }

    private (ThreatRing, ThreatSign) Mark(PointInfo point, GorvakAction action)
    {
        if (point.owner.isLocalNotBot) AudioManager.Play("creature/gorvak-aims");
        return (root.layers.flat.Add(new ThreatRing(root, point.position, action.glow, Wide, Narrow)),
            root.layers.signs.Add(new ThreatSign(root, point, action)));
    }
}

/// <summary>A ring that closes around a target, or opens around the source of an attack.</summary>
internal sealed class ThreatRing : Node
{
    private const int Corners = 60;
    private const float Width = 8, Edge = 3, Beat = 0.5f;

    private readonly Ribbon edge, band;
    private readonly Color color;
    private readonly float from, to, flatness;
    private float time, shown;

    /// <param name="from">The radius at the start. It changes to <paramref name="to"/> until the hit.</param>
    public ThreatRing(GameplayComponent root, Vector2 place, Color color, float from, float to)
    {
        position = place;
        this.color = color;
        this.from = from;
        this.to = to;
        flatness = root.battle.parameters.world.aspectRatio;
        (edge, band) = (Add(new Ribbon()), Add(new Ribbon()));
    }

    /// <summary>The progress until the hit, from 0 to 1. It has to be set in each frame, or the ring disappears.</summary>
    public float? progress { get; set; }

    /// <returns>Whether the ring has disappeared.</returns>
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

/// <summary>A mark over a building that shows what will hit it. Its border burns down until the hit.</summary>
internal sealed class ThreatSign : HUDItem
{
    private const float Gap = 10;

    private readonly GorvakAction action;
    private Spring growth = new(0);
    private float shown;

    public ThreatSign(GameplayComponent root, PointInfo point, GorvakAction action)
    {
        (this.action, depth) = (action, Layers.AlarmDepth);
        var view = root.points[point.index];
        InitHUD(view, root.camera, new Vector2(0, view.visual.view.top + Gap));
    }

    /// <summary>The progress until the hit, from 0 to 1. It has to be set in each frame, or the mark disappears.</summary>
    public float? progress { get; set; }

    /// <returns>Whether the mark has disappeared.</returns>
    public bool Step(float elapsed)
    {
        growth.target = progress != null ? 1 : 0;
        growth.Step(elapsed, 260, progress != null ? 0.5f : 1);
        (shown, progress) = (progress ?? shown, null);
        scale = Vector2.one * growth.value;
        return growth is { target: 0, value: < 0.1f };
    }

    protected override void Draw(Painter painter) => CastIcon.DrawBadge(painter, action.icon, action.glow, shown);
}
