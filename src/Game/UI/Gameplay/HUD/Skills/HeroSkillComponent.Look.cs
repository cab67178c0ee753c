using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Surfaces;

namespace VL2.UI.Gameplay.HUD;

// Its picture gets back its colours from below while the energy for it gathers, a shade turns away from it while it cools down, and its
// rim shines when it can be cast.
internal sealed partial class HeroSkillComponent
{
    private const float PictureSide = 44, SelectedScale = 1.2f, UnselectedScale = 0.9f, SelectedLift = 8, LongestCountdown = 10;

    /// <summary>So far above its place a dragged picture is gone: from there on the land shows where the skill goes.</summary>
    private const float MaxDragDistance = 100;

    private static readonly TextStyle costStyle = new(16, TextWeight.Black) { outline = 2.5f, outlineColor = Theme.outline };
    private static readonly TextStyle countdownStyle = new(22, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };
    private static readonly Color ready = Color.Parse("#ffd257"), shade = Theme.outline.WithAlpha(0.72f);
    private static readonly Rect face = new(3, 3, Width - 6, Height - ButtonSurface.Lip - 6), price = new(Width / 2 - 20, Height - 20, 40, 20);

    private readonly Label cost = new() { style = costStyle, position = price.center };
    private readonly Label countdown = new() { style = countdownStyle, color = Theme.chalk, position = face.center };
    private ButtonSurface? surface;

    /// <summary>How far the pointer has carried the picture from its place.</summary>
    private Vector2 carried;

    private bool isSelected => input.aim?.skill == skill;

    private void UpdateLook()
    {
        var (player, item) = (hud.actor, skill);
        var price = item.GetSkillEnergy();
        cost.text = Mana.Write(player, price);
        cost.color = player.skillEnergy < price ? Theme.tooDear : Theme.chalk;
        countdown.text = item.cooldown is > 0 and <= LongestCountdown ? $"{MathF.Round(item.cooldown, 1):0.0}" : "";
        motion.LiftTo(isSelected ? SelectedLift : 0);
        if (!isDown) motion.ScaleTo(isSelected ? SelectedScale : input.aim != null ? UnselectedScale : 1);
    }

    protected override void Draw(Painter painter)
    {
        var color = isDragged ? Theme.hollow : isReady ? ready : Theme.quiet;
        if (surface?.color != color || surface.isDown != isDown) surface = new(color, Theme.slotRadius, isDown);
        painter.Draw(surface, new(0, 0, Width, Height), Color.white);
        DrawPicture(painter);
        painter.PushClip(face, Theme.slotRadius - Theme.line);
        if (skill.cooldownProgress < 1) DrawShade(painter, skill.cooldownProgress);
        painter.PopClip();
        DrawPrice(painter);
        if (skill.values.isInfinityCooldown) painter.Draw(painter.pictures.Get("icon/lock"), Square(face.center, 32), Color.white, Color.white);
    }

    private void DrawPicture(Painter painter)
    {
        var picture = painter.pictures.Get(card.iconResource);
        var size = PictureSide * (1 - float.Clamp(MathF.Abs(carried.y) / MaxDragDistance, 0, 1));
        var place = Square(face.center + carried, size);
        if (isReady)
        {
            painter.Draw(picture, place, Color.white, Color.white);
            return;
        }
        painter.Draw(picture, place, Color.white.WithAlpha(0.6f), Color.white, Look.Grey);
        var gathered = float.Clamp(hud.actor.skillEnergy / skill.GetSkillEnergy(), 0, 1);
        painter.PushClip(new(face.x, face.yMax - face.height * gathered, face.width, face.height * gathered));
        painter.Draw(picture, place, Color.white, Color.white);
        painter.PopClip();
    }

    /// <summary>In the colour of the energy, as long as there is enough.</summary>
    private void DrawPrice(Painter painter)
    {
        var isPayable = hud.actor.skillEnergy >= skill.GetSkillEnergy();
        painter.Fill(price, Theme.outline, price.height / 2);
        painter.Fill(price.Inset(2.5f), isPayable ? Mana.color : Theme.hollow, price.height / 2 - 2.5f);
    }

    /// <summary>What is left of a full turn, against the clock from the top.</summary>
    private static void DrawShade(Painter painter, float progress)
    {
        const int steps = 32;
        Span<Vector2> points = stackalloc Vector2[steps * 3];
        Span<Color> colors = stackalloc Color[steps * 3];
        colors.Fill(shade);
        for (var i = 0; i < steps; i++)
            (points[3 * i], points[3 * i + 1], points[3 * i + 2]) = (face.center, Edge(i), Edge(i + 1));
        painter.Triangles(points, colors);

        Vector2 Edge(int step)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (progress + (1 - progress) * step / steps));
            return face.center + new Vector2(sin, -cos) * Width;
        }
    }

    private static Rect Square(Vector2 center, float side) => new(center.x - side / 2, center.y - side / 2, side, side);
}
