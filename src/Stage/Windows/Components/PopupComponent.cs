using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>
/// A sheet on a board in the middle of the window, with everything behind it in the shade. Where the screen is too small
/// for it, its content scrolls.
/// </summary>
public sealed class PopupComponent : WindowComponent
{
    private readonly PanelComponent board = new(PanelKind.Wood);

    public PopupComponent(float width, WindowObject content)
    {
        padding = Theme.screenMargin;
        board.Width(width).Align(Align.Center).Padding((16, 16, 16, 25));
        var sheet = board.Add(new PanelComponent()).Padding(Theme.panelPadding);
        sheet.Add(new ScrollComponent(content));
        foreach (var text in content.Children.OfType<TextComponent>()) text.textAlign = TextAlign.Center;
        Add(board);
    }

    public override bool takesPointer => true;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        board.motion.Appear();
        Sound.Play(Theme.openSound);
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        board.motion.Vanish();
        Sound.Play(Theme.closeSound);
    }

    public override bool OnPointerDown(PointerEvent press) => true;

    /// <summary>A click beside the board is one on the window's background.</summary>
    public override bool OnPointerClicked(PointerEvent click) => board.rect.Contains(board.ToLocal(click.position));

    protected override void Draw(Painter painter)
        => painter.Fill(new(0, 0, size.x, size.y), Theme.shade.WithAlpha(Theme.shade.a * board.motion.alpha));
}
