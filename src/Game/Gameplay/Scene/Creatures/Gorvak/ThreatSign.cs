using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene.Skills;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Says over a building what will hit it, and its rim burns down until then.</summary>
internal sealed class ThreatSign : HUDItem
{
    private const float IconSize = 38, RimRadius = 27, RimWidth = 6, Gap = 10;

    /// <summary>Of the picture that carries it all, from its upper left corner.</summary>
    private static readonly Vector2 tip = new(36, 80), middle = new(36, 36);

    private readonly GorvakAction action;
    private Spring growth = new(0);
    private float shown;

    public ThreatSign(GameplayComponent root, PointInfo point, GorvakAction action)
    {
        (this.action, depth) = (action, Layers.AlarmDepth);
        var view = root.points[point.index];
        InitHUD(view, root.camera, new Vector2(0, view.visual.view.top + Gap));
    }

    /// <summary>From 0 to 1. It goes when nobody sets it any more.</summary>
    public float? progress { get; set; }

    /// <returns>Whether it has gone.</returns>
    public bool Step(float elapsed)
    {
        growth.target = progress != null ? 1 : 0;
        growth.Step(elapsed, 260, progress != null ? 0.5f : 1);
        (shown, progress) = (progress ?? shown, null);
        scale = Vector2.one * growth.value;
        return growth is { target: 0, value: < 0.1f };
    }

    protected override void Draw(Painter painter)
    {
        var badge = painter.pictures.Get("effect/skill/badge");
        painter.Draw(badge, new(-tip.x, -tip.y, badge.size.x, badge.size.y), Color.white, action.glow);
        var center = middle - tip;
        painter.Draw(painter.pictures.Get(action.icon), new(center.x - IconSize / 2, center.y - IconSize / 2, IconSize, IconSize), Color.white,
            Color.white);
        CastSign.DrawRim(painter, center, RimRadius, RimWidth, shown);
    }
}
