using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>A wooden board in the middle of the window, with everything behind it in the shade, or one at its side.</summary>
public abstract class ModalComponent : WindowComponent
{
    protected readonly PanelComponent board;

    /// <param name="color">Of the wood, if it isn't the usual one.</param>
    protected ModalComponent(float width, Color? color = null)
    {
        padding = Theme.screenMargin;
        board = Add(new PanelComponent(PanelKind.Wood) { color = color }.Width(width).Align(Align.Center).Padding((16, 16, 16, 25)));
    }

    /// <summary>The width of the board.</summary>
    public float width { set => board.Width(value); }

    /// <summary>Where the board lies. Only in the middle it puts all behind it in the shade: beside one at a side people look on.</summary>
    public Align side
    {
        get;
        set
        {
            field = value;
            board.Align(value, Align.Center);
        }
    } = Align.Center;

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

    /// <summary>Whoever presses beside one board after the other closes them all.</summary>
    public override bool IsMeantAfter(Type? last) => last == GetType();

    protected override void Draw(Painter painter)
    {
        if (side == Align.Center) painter.Fill(rect, Theme.shade.WithAlpha(Theme.shade.a * board.motion.alpha));
    }
}
