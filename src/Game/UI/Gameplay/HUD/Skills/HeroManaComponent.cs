/*
 * Draws the hero's energy as a round glass with a moving surface. Update lets level trail the true
 * share of energy and writes the exact amount into the label, so the number can be ahead of the
 * liquid. Draw paints from the back to the front: glow, rim, dark inside, liquid, and last the
 * highlight.
 */
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay;

namespace VL2.UI.Gameplay.HUD;

/// <summary>A glass that fills with the energy of the player's hero. It glows when it is full, since more would be lost.</summary>
internal sealed class HeroManaComponent : WindowComponent
{
    private const float Side = 60, Line = 3, WaveHeight = 1.5f, Smoothness = 6;

    private static readonly TextStyle number = new(26, TextWeight.Black) { outline = 3.5f, outlineColor = Theme.outline };

    private readonly Player player;
    private readonly Label count;

    /// <summary>From 0 to 1. It follows the energy smoothly.</summary>
    private float level;

    public HeroManaComponent(Player player)
    {
        this.player = player;
        box.minimum = new(Side, Side);
        count = Add(new Label { style = number, color = Theme.chalk, position = new(Side / 2, Side / 2) });
    }

    public override string description => $"mana \"{count.text}\"";

    private bool isFull => player.skillEnergy >= player.maxSkillEnergy;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        // Each frame closes a part of the gap, about a tenth at 60 frames a second. The cap of 1
        // keeps a frame longer than a sixth of a second from overshooting.
        level += (player.skillEnergy / player.maxSkillEnergy - level) * float.Min(1, elapsed * Smoothness);
        count.text = Mana.Write(player, player.skillEnergy);
    }

    protected override void Draw(Painter painter)
    {
        var glass = new Rect(0, 0, Side, Side);
        var time = (float)Frame.GameTime;
        // A negative inset enlarges the circle, here by 2 to 4 as the sine swings.
        if (isFull) painter.Fill(glass.Inset(-3 - MathF.Sin(time * 5)), Mana.color.WithAlpha(0.55f), Side / 2 + 4);
        painter.Fill(glass, Theme.outline, Side / 2);
        var inside = glass.Inset(Line);
        // Liquid and surface are plain rectangles; the clip makes them round.
        painter.PushClip(inside, inside.width / 2);
        painter.Fill(inside, Color.Lerp(Mana.color, Theme.outline, 0.75f));
        // The y axis points down: with the bottom at 57 and a height of 54, a level of 0.5 puts
        // the surface at 30, give or take the wave's 1.5.
        var surface = inside.yMax - inside.height * level + WaveHeight * MathF.Sin(time * 2);
        painter.Fill(new(inside.x, surface, inside.width, inside.yMax - surface), Mana.color);
        painter.Fill(new(inside.x, surface, inside.width, 3), Color.Lerp(Mana.color, Color.white, 0.6f));
        painter.PopClip();
        painter.Line([new(14, 22), new(17, 16), new(22, 12)], Color.white.WithAlpha(0.8f), 3.5f);
    }
}
