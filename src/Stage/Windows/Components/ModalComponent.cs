using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>A wooden panel that darkens its surroundings if it is in the middle of the window.</summary>
public abstract class ModalComponent : WindowComponent
{
    protected readonly PanelComponent board;

    /// <param name="color">The colour of the wood; null for the default one.</param>
    protected ModalComponent(float width, Color? color = null)
    {
        padding = Theme.screenMargin;
        board = Add(new PanelComponent(PanelKind.Wood) { color = color }.Width(width).Align(Align.Center).Padding((16, 16, 16, 25)));
    }

    public float width { set => board.Width(value); }

    /// <summary>
    /// The horizontal position of the panel. A panel at the side doesn't darken the game, because other players at this machine continue to play.
    /// </summary>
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

    /// <summary>A click beside the panel counts as a click on the window's background.</summary>
    public override bool OnPointerClicked(PointerEvent click) => board.rect.Contains(board.ToLocal(click.position));

    /// <summary>Lets quick clicks beside the panels of several open windows close these windows one after the other.</summary>
    public override bool AcceptsPressAfter(Type? last) => last == GetType();

    protected override void Draw(Painter painter)
    {
        if (side == Align.Center) painter.Fill(rect, Theme.shade.WithAlpha(Theme.shade.a * board.motion.alpha));
    }
}
