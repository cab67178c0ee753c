using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>
/// A glass that shows the energy of the player's hero. It glows while it is full, bubbles while the hero gains energy faster in sudden death, and is
/// frozen while the hero can't gain any.
/// </summary>
internal sealed class HeroManaComponent : WindowComponent
{
    private const float Side = 60, Line = 3, WaveHeight = 1.5f, Smoothness = 6;
    private const int Bubbles = 6, Sparks = 5;

    private static readonly TextStyle number = new(26, TextWeight.Black) { outline = 3.5f, outlineColor = Theme.outline };
    private static readonly Color ice = Color.Lerp(ManaConversion.color, Color.white, 0.65f);

    private readonly Player player;
    private readonly Label count;

    /// <summary>How full the glass is, from 0 to 1. It follows the energy smoothly.</summary>
    private float level;

    public HeroManaComponent(Player player)
    {
        this.player = player;
        box.minimum = new(Side, Side);
        count = Add(new Label { style = number, color = Theme.chalk, position = new(Side / 2, Side / 2) });
    }

    public override string description => $"mana \"{count.text}\"";

    private bool isFull => player.energy.skillEnergy >= player.energy.maxSkillEnergy;

    private bool isFrozen => player.values.energy.disableSkillEnergyCollecting;

    private bool isBoiling => player.battle.time.GetSuddenDeathFactor() > 1 && !isFrozen;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        level += (player.energy.skillEnergy / player.energy.maxSkillEnergy - level) * float.Min(1, elapsed * Smoothness);
        count.text = ManaConversion.Write(player, player.energy.skillEnergy);
    }

    protected override void Draw(Painter painter)
    {
        var (glass, time) = (new Rect(0, 0, Side, Side), (float)Frame.GameTime);
        if (isFull) DrawGlow(painter, glass, time);
        if (isBoiling) painter.Fill(glass.Inset(-3 - MathF.Sin(time * 7)), Theme.bad, Side);
        painter.Fill(glass, Theme.outline, Side / 2);
        var inside = glass.Inset(Line);
        painter.PushClip(inside, inside.width / 2);
        painter.Fill(inside, ManaConversion.glass);
        var surface = inside.yMax - inside.height * level + (isFrozen ? 0 : WaveHeight * MathF.Sin(time * 2));
        painter.Fill(new(inside.x, surface, inside.width, inside.yMax - surface), isFrozen ? ice : ManaConversion.color);
        painter.Fill(new(inside.x, surface, inside.width, 3), Color.Lerp(ManaConversion.color, Color.white, 0.6f));
        if (isBoiling) DrawBubbles(painter, inside, surface, time);
        painter.PopClip();
        painter.Line([new(14, 22), new(17, 16), new(22, 12)], Color.white.WithAlpha(0.8f), 3.5f);
    }

    /// <summary>Draws frost over the glass.</summary>
    protected override void DrawOver(Painter painter)
    {
        if (!isFrozen) return;
        painter.Stroke(new Rect(0, 0, Side, Side).Inset(Line + 2), ice.WithAlpha(0.8f), 6, Side / 2);
        var crystals = painter.pictures.Get("effect/skill/ice");
        painter.Draw(crystals, SkillPainter.Square(new(Side - 10, Side - 14), 30), Color.white, Color.white);
        painter.Draw(crystals, SkillPainter.Square(new(8, Side - 10), 22), Color.white, Color.white);
    }

    private static void DrawGlow(Painter painter, Rect glass, float time)
    {
        for (var ring = 3; ring > 0; ring--)
            painter.Fill(glass.Inset(-3 * ring - MathF.Sin(time * 5)), ManaConversion.color.WithAlpha(0.35f), Side);
        var spark = painter.pictures.Get("effect/spark");
        for (var i = 0; i < Sparks; i++)
        {
            var (sin, cos) = MathF.SinCos(time * 1.5f + MathF.Tau * i / Sparks);
            painter.Draw(spark, SkillPainter.Square(glass.center + new Vector2(sin, -cos) * (Side / 2 + 5), 12 + 5 * MathF.Sin(time * 9 + i * 2)),
                Color.white, Color.white);
        }
    }

    private static void DrawBubbles(Painter painter, Rect inside, float surface, float time)
    {
        for (var i = 0; i < Bubbles; i++)
        {
            var risen = (time * (0.7f + 0.13f * i) + i * 0.37f) % 1;
            var position = new Vector2(inside.x + inside.width * (0.2f + 0.6f * (i * 0.618f % 1)), inside.yMax + (surface - inside.yMax) * risen);
            painter.Fill(SkillPainter.Square(position, 4 + 5 * risen), Color.white.WithAlpha(0.65f), 5);
        }
    }
}
