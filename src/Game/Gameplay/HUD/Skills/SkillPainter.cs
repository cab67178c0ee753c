using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Scene.Skills;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Paints the picture of a skill. While the price is collected, the picture brightens from the bottom up. A shrinking dark sector shows the remaining
/// cooldown.
/// </summary>
internal sealed class SkillPainter(SkillSlotState skill)
{
    private const int Corners = 32, Drops = 7;
    private const float TheftSide = 26, ArtifactSide = 28, ArtifactRim = 3, Surface = 0.04f;

    private static readonly Vector2 TheftPlace = new(55, 34), ArtifactPlace = new(6, 24);

    private static readonly Color shade = Theme.outline.WithAlpha(0.72f), dim = Color.Lerp(Color.black, Color.white, 0.78f),
        energy = Color.Lerp(ManaConversion.glass, ManaConversion.color, 0.55f), time = Color.Lerp(ManaConversion.glass, Theme.good, 0.55f),
        surface = Color.white.WithAlpha(0.45f);

    /// <summary>The colour of the artifact that has changed the skill; null if there is none.</summary>
    private Color? artifactColor => skill.artifact is { } worn ? GearPictureComponent.GetColor(worn.rarity) : null;

    public static Rect Square(Vector2 center, float side) => new(center.x - side / 2, center.y - side / 2, side, side);

    /// <summary>Draws the picture. It is bright up to the collected share of the price, and darker above.</summary>
    /// <param name="face">The area behind the picture. It stays on the card while the player drags the picture away.</param>
    public void DrawPicture(Painter painter, Rect bounds, Rect face, float radius)
    {
        var (picture, isReady) = (painter.pictures.Get(skill.icon), skill.isReady);
        if (!isReady) painter.Fill(face, ManaConversion.glass, radius);
        if (isReady || skill.silence != null)
        {
            painter.Draw(picture, bounds, Color.white, Color.white);
            return;
        }
        painter.Draw(picture, bounds, dim, Color.white);
        if (skill.item.isLocked) return;
        var height = face.height * float.Clamp(skill.paid, 0, 1);
        var water = face with { y = face.yMax - height, height = height };
        painter.PushClip(water);
        painter.Fill(face, skill.hasOnlyCooldown ? time : energy, radius);
        if (height > radius && height < face.height - radius) painter.Fill(water with { height = face.height * Surface }, surface);
        painter.Draw(picture, bounds, Color.white, Color.white);
        painter.PopClip();
    }

    /// <summary>Shades a sector for the remaining cooldown, and draws a lock on a locked skill.</summary>
    public void DrawWait(Painter painter, Rect face, float radius)
    {
        var progress = skill.isSecret ? 1 : float.Clamp(skill.item.cooldownProgress, 0, 1);
        painter.PushClip(face, radius);
        if (progress < 1 && skill.silence == null) DrawShade(painter, face, progress);
        painter.PopClip();
        if (skill.item.isLocked) painter.Draw(painter.pictures.Get("icon/lock"), Square(face.center, face.height * 0.65f), Color.white, Color.white);
    }

    /// <summary>
    /// Draws a badge on a stolen skill. It shows the card that the stolen skill has replaced, and how much time is left to cast the stolen skill.
    /// </summary>
    public void DrawTheft(Painter painter, Rect frame)
    {
        if (skill.theft is not { } stealing) return;
        var badge = Square(frame.position + TheftPlace, TheftSide);
        var color = skill.owner.info.GetPalette()!.flagColor;
        painter.Fill(badge.Inset(-2), Theme.outline, TheftSide);
        painter.Fill(badge, color, TheftSide);
        CastIcon.DrawRim(painter, badge.center, TheftSide / 2 - 2, 4, 1 - stealing.timeLeft);
        painter.Fill(badge.Inset(4), Theme.parchment, TheftSide);
        painter.Draw(painter.pictures.Get(stealing.skillItem.skillInfo!.skillDescription!.iconResource), badge.Inset(5), Color.white, Color.white);
    }

    /// <summary>
    /// Draws a badge for the artifact that changes the skill. On a booster, it is on the right, because the sign for boosters is on the left.
    /// </summary>
    public void DrawArtifact(Painter painter, Rect frame)
    {
        if (skill.artifact is not { } worn) return;
        var badge = Square(frame.position + (skill.isBooster ? TheftPlace : ArtifactPlace), ArtifactSide);
        painter.Fill(badge, Theme.outline, ArtifactSide);
        painter.Fill(badge.Inset(2), GearPictureComponent.GetColor(worn.rarity), ArtifactSide);
        GearPictureComponent.DrawPicture(painter, worn, badge.Inset(3));
    }

    /// <summary>Draws a border in the colour of the artifact that changes the skill, for cards without room for the artifact's picture.</summary>
    public void DrawArtifactRim(Painter painter, Rect face, float radius)
    {
        if (artifactColor is { } color) painter.Stroke(face.Inset(ArtifactRim / 2), color, ArtifactRim, radius - ArtifactRim / 2);
    }

    /// <summary>Draws a flash and some drops for a moment after a cast.</summary>
    public void DrawFeedback(Painter painter, Rect frame, float radius)
    {
        var left = 1 - skill.timeSinceCast / SkillSlotState.FreshTime;
        if (left <= 0) return;
        painter.Fill(frame, (artifactColor ?? Color.white).WithAlpha(left * left), radius);
        for (var i = 0; i < Drops; i++)
        {
            var (sin, cos) = MathF.SinCos(3.6f * (i / (Drops - 1f) - 0.5f));
            var drop = Square(frame.center + new Vector2(sin, -cos) * frame.height * (1.1f - 0.6f * left * left), frame.height * 0.2f * left);
            painter.Fill(drop.Inset(-1.5f), Theme.outline.WithAlpha(left), drop.height);
            painter.Fill(drop, (artifactColor ?? ManaConversion.color).WithAlpha(left), drop.height);
        }
    }

    private static void DrawShade(Painter painter, Rect face, float progress)
    {
        Span<Vector2> points = stackalloc Vector2[Corners * 3];
        Span<Color> colors = stackalloc Color[Corners * 3];
        colors.Fill(shade);
        for (var i = 0; i < Corners; i++) (points[3 * i], points[3 * i + 1], points[3 * i + 2]) = (face.center, FindEdge(i), FindEdge(i + 1));
        painter.Triangles(points, colors);

        Vector2 FindEdge(int corner)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (progress + (1 - progress) * corner / Corners));
            return face.center + new Vector2(sin, -cos) * (face.width + face.height);
        }
    }
}
