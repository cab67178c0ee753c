using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>The player's hero before the colour of their side.</summary>
internal sealed class HeroInfoComponent : WindowComponent
{
    private const float Width = 56, Height = 62, Line = 3;

    private readonly Player player;

    public HeroInfoComponent(Player player)
    {
        this.player = player;
        this.Size(Width, Height).Align(Align.Start);
        Add(new EmotionFace(player));
    }

    protected override void Draw(Painter painter)
    {
        var frame = new Rect(0, 0, Width, Height);
        var inside = frame.Inset(Line);
        painter.Fill(frame, Theme.outline, Theme.slotRadius);
        painter.Fill(inside, player.info.GetPalette()!.flagColor, Theme.slotRadius - Line);
        painter.PushClip(inside, Theme.slotRadius - Line);
        painter.Draw(painter.pictures.Get(player.heroInfo!.iconResource), ShownSkill.Square(frame.center + new Vector2(0, 2), Width), Color.white, Color.white);
        painter.PopClip();
    }
}
