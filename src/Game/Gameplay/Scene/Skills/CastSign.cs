using KX;
using KX.Content;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.EnergySkills;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// The icon of a skill in the colour of whoever has cast it. It calls out, and then stays small as long as the skill goes on, while the colour of its
/// rim burns down.
/// </summary>
public sealed class CastSign : Node
{
    /// <summary>Seconds for which the sign calls out.</summary>
    public const float CallTime = 1;

    private const float Loud = 0.9f, Quiet = 0.62f;
    private const float Stiffness = 260, Damping = 0.55f;
    private const float IconSize = 38, RimRadius = 27, RimWidth = 6;
    private const int RimSteps = 40;

    /// <summary>The tip of the badge on its picture, and the middle of the icon seen from there.</summary>
    private static readonly Vector2 tip = new(36, 80), center = new(0, -44);

    private readonly GameplayComponent root;
    private readonly SkillItem skill;
    private readonly Vector2 place, shift;
    private Spring growth = new(0);
    private float? rest;

    /// <param name="place">The place of the cast on the map.</param>
    /// <param name="shift">How far from there the sign is.</param>
    public CastSign(GameplayComponent root, SkillItem skill, Vector2 place, Vector2 shift)
    {
        this.root = root;
        this.skill = skill;
        (this.place, this.shift) = (place, shift);
        depth = 2; // behind all numbers
    }

    public bool isGone { get; private set; }

    /// <param name="age">Seconds since the cast.</param>
    /// <param name="rest">What is left of the skill's time, from 1 to 0, if that matters.</param>
    public void Show(float age, float? rest)
    {
        this.rest = rest;
        growth.target = age < CallTime ? Loud : Quiet;
    }

    /// <summary>Has to be called in each frame. The sign goes, unless it is shown again.</summary>
    public void Step(float elapsed)
    {
        growth.Step(elapsed, Stiffness, growth.target > 0 ? Damping : 1);
        scale = Vector2.one * growth.value;
        var wanted = parent!.worldTransform.Inverse().Apply(root.camera.WorldToScreen(place + shift));
        position = root.camera.view.Contains(place) ? KeepInSight(wanted) : wanted;
        isGone = growth is { target: 0, value: < 0.12f };
        growth.target = 0;
    }

    protected override void Draw(Painter painter)
    {
        var palette = skill.owner.info.GetPalette()!;
        DrawBadge(painter, skill.skillInfo!.skillDescription!.iconResource, palette.flagColor, 1 - rest);
        if (UsersManager.instance.settings.colorblind.enabled) SideShield.Draw(painter, palette, new(center.x + 12, center.y + 8, 28, 32));
    }

    /// <summary>Whoever casts near the edge of the screen is named within it, and below the boards there.</summary>
    private Vector2 KeepInSight(Vector2 wanted)
    {
        var (half, height) = (tip.x * scale.x, tip.y * scale.y);
        var x = MathF.Max(half, MathF.Min(root.size.x - half, wanted.x));
        var ceiling = root.hud == null ? 0 : MathF.Max(root.hud.FindUpperEdge(x - half), root.hud.FindUpperEdge(x + half));
        return new(x, MathF.Max(wanted.y, ceiling + height));
    }

    /// <summary>Draws an icon on the badge that all such signs have. Its tip is at the place that is meant.</summary>
    /// <param name="past">The part of the rim that has burnt down; none where no time is counted.</param>
    internal static void DrawBadge(Painter painter, PictureId icon, Color color, float? past)
    {
        var badge = painter.pictures.Get("effect/skill/badge");
        painter.Draw(badge, new(-tip.x, -tip.y, badge.size.x, badge.size.y), Color.white, color);
        painter.Draw(painter.pictures.Get(icon), new(center.x - IconSize / 2, center.y - IconSize / 2, IconSize, IconSize), Color.white, Color.white);
        if (past is { } burnt) DrawRim(painter, center, RimRadius, RimWidth, burnt);
    }

    /// <summary>The part of a rim that has burnt down, clockwise from the top.</summary>
    internal static void DrawRim(Painter painter, Vector2 center, float radius, float width, float past)
    {
        Span<Vector2> rim = stackalloc Vector2[RimSteps + 1];
        for (var i = 0; i <= RimSteps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * past * i / RimSteps);
            rim[i] = center + new Vector2(sin, -cos) * radius;
        }
        painter.Line(rim, Theme.outline, width);
    }
}
