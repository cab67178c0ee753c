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
/// The icon of a skill that was cast, on a badge in the owner's colour. The border of the badge can show the remaining time of the skill.
/// </summary>
public sealed class CastIcon : Node
{
    /// <summary>Seconds for which the icon is large.</summary>
    public const float CallTime = 1;

    private const float Loud = 0.9f, Quiet = 0.62f;
    private const float Stiffness = 260, Damping = 0.55f;
    private const float IconSize = 38, RimRadius = 27, RimWidth = 6;
    private const int RimSteps = 40;

    /// <summary>The position of the badge's tip in its picture, and the centre of the icon relative to that tip.</summary>
    private static readonly Vector2 tip = new(36, 80), center = new(0, -44);

    private readonly GameplayComponent root;
    private readonly SkillItem skill;
    private readonly Vector2 place, shift;
    private Spring growth = new(0);
    private float? rest;

    /// <param name="position">The position of the cast on the map.</param>
    /// <param name="shift">The offset from <paramref name="position"/> to the icon.</param>
    public CastIcon(GameplayComponent root, SkillItem skill, Vector2 position, Vector2 shift)
    {
        this.root = root;
        this.skill = skill;
        (this.place, this.shift) = (position, shift);
        depth = 2; // behind the numbers of all buildings
    }

    public bool isFinished { get; private set; }

    /// <param name="age">Seconds since the cast.</param>
    /// <param name="rest">The remaining part of the skill's duration, from 1 to 0; null if it isn't shown.</param>
    public void Show(float age, float? rest)
    {
        this.rest = rest;
        growth.target = age < CallTime ? Loud : Quiet;
    }

    /// <summary>Has to be called in each frame. If <see cref="Show"/> wasn't called in the same frame, the icon disappears.</summary>
    public void Step(float elapsed)
    {
        growth.Step(elapsed, Stiffness, growth.target > 0 ? Damping : 1);
        scale = Vector2.one * growth.value;
        var wanted = parent!.worldTransform.Inverse().Apply(root.camera.WorldToScreen(place + shift));
        position = root.camera.view.Contains(place) ? KeepInSight(wanted) : wanted;
        isFinished = growth is { target: 0, value: < 0.12f };
        growth.target = 0;
    }

    protected override void Draw(Painter painter)
    {
        var palette = skill.owner.info.GetPalette()!;
        DrawBadge(painter, skill.skillInfo!.skillDescription!.iconResource, palette.flagColor, 1 - rest);
        if (UsersManager.instance.settings.colorblind.enabled) SideShield.Draw(painter, palette, new(center.x + 12, center.y + 8, 28, 32));
    }

    /// <summary>Keeps the icon of a cast near the edge of the screen visible, and below the panels there.</summary>
    private Vector2 KeepInSight(Vector2 wanted)
    {
        var (half, height) = (tip.x * scale.x, tip.y * scale.y);
        var x = MathF.Max(half, MathF.Min(root.size.x - half, wanted.x));
        var ceiling = root.hud == null ? 0 : MathF.Max(root.hud.FindUpperEdge(x - half), root.hud.FindUpperEdge(x + half));
        return new(x, MathF.Max(wanted.y, ceiling + height));
    }

    /// <summary>Draws an icon on a badge whose tip is at the origin.</summary>
    /// <param name="past">The elapsed part of the time that the border shows, from 0 to 1; null to show no time.</param>
    internal static void DrawBadge(Painter painter, PictureId icon, Color color, float? past)
    {
        var badge = painter.pictures.Get("effect/skill/badge");
        painter.Draw(badge, new(-tip.x, -tip.y, badge.size.x, badge.size.y), Color.white, color);
        painter.Draw(painter.pictures.Get(icon), new(center.x - IconSize / 2, center.y - IconSize / 2, IconSize, IconSize), Color.white, Color.white);
        if (past is { } burnt) DrawRim(painter, center, RimRadius, RimWidth, burnt);
    }

    /// <summary>Darkens the part of a badge's border that stands for the elapsed time, clockwise from the top.</summary>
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
