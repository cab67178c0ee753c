using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>The portrait of the player's hero. Pressing it opens the emotions that the hero can show.</summary>
internal sealed class HeroInfoComponent : ButtonComponent
{
    private const float Width = 56, Height = 62, Line = 3;

    private static readonly Rect bubble = new(Width - 17, -14, 28, 31), smile = new(Width - 12.5f, -10, 19, 19);

    public HeroInfoComponent(Player player)
    {
        this.player = player;
        (kind, skipsNavigation) = (ButtonKind.Bare, true);
        (layout, padding) = (StackLayout.instance, default);
        this.Size(Width, Height).Align(Align.Start);
        Add(new EmotionOverlay(player));
        purpose = () => ("Hero|Emotions", "Resource|EmotionText");
    }

    public Player player { get; }

    public override string description => "button \"portrait\"";

    protected override void Draw(Painter painter)
    {
        var frame = new Rect(0, 0, Width, Height);
        var inside = frame.Inset(Line);
        painter.Fill(frame, Theme.outline, Theme.slotRadius);
        painter.Fill(inside, player.info.GetPalette()!.flagColor, Theme.slotRadius - Line);
        painter.PushClip(inside, Theme.slotRadius - Line);
        painter.Draw(painter.pictures.Get(player.GetLook()!.iconResource), SkillPainter.Square(frame.center + new Vector2(0, 2), Width), Color.white,
            Color.white);
        painter.PopClip();
    }

    protected override void DrawOver(Painter painter)
    {
        if (!EmotionSender.CanShow(player)) return;
        painter.Draw(painter.pictures.Get("sign/speech"), bubble, Color.white, isPointedAt ? Theme.accent : Color.white);
        painter.Draw(painter.pictures.Get("emotion/happy"), smile, Color.white, player.info.GetPalette()!.flagColor);
    }
}
