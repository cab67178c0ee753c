using KX;
using KX.Engine;
using Stage.Input;
using Stage.Sounds;

namespace Stage.Windows.Routing;

/// <summary>
/// Protects against hasty clicks. A player who closes several windows with quick clicks could otherwise buy something in the window below by
/// accident.
/// </summary>
internal sealed class ClickGuard
{
    /// <summary>Seconds without a press after which the player has certainly seen what is on the screen.</summary>
    private const double Rest = 1.5;

    /// <summary>
    /// How far the pointer may move and still count as unmoved, in stage units. A hand on a mouse trembles, and no finger hits exactly the same point
    /// twice.
    /// </summary>
    private const float SamePlace = 24;

    private Vector2 place;
    private double since, lastPress = double.NegativeInfinity;
    private Type? last;

    /// <summary>The part that accepted a press last; null after <see cref="End"/>.</summary>
    private WindowObject? reached;

    /// <summary>
    /// Whether the last press was certainly meant for the part that it hit. If the previous press hit another part and the pointer hasn't moved
    /// since, the player may not have noticed that a different part is there now.
    /// </summary>
    public bool isIntended { get; private set; } = true;

    public void Handle(in InputEvent inputEvent)
    {
        switch (inputEvent.kind)
        {
            case InputKind.PointerDown:
                MoveTo(inputEvent.position);
                place = inputEvent.position;
                Press();
                break;
            case InputKind.PointerMoved:
                MoveTo(inputEvent.position);
                break;
            case InputKind.KeyDown when inputEvent.key == Key.Enter:
            case InputKind.PadDown when inputEvent.padButton == PadButton.South:
                if (!inputEvent.repeated) Press();
                break;
            case InputKind.KeyDown or InputKind.PadDown or InputKind.Wheel:
            case InputKind.PadStick when inputEvent.position.magnitude > 0.5f: // ignores a slight tilt of the stick
                End();
                break;
        }
    }

    /// <summary>Resets the protection, so that the next press counts as deliberate.</summary>
    public void End() => (lastPress, last, reached) = (double.NegativeInfinity, null, null);

    /// <summary>Whether this part accepts the current press, or ignores it as hasty.</summary>
    public bool Allows(WindowObject part)
    {
        if (part.window?.topmostSince >= since && !part.AcceptsPressAfter(last)) return false;
        isIntended = reached == null || reached == part;
        (last, reached) = (part.GetType(), part);
        return true;
    }

    /// <summary>Makes a selectable part hop, to show that it has ignored the press.</summary>
    public static void Decline(WindowObject part)
    {
        if (!part.isSelectable) return;
        part.motion.Hop();
        Sound.Play(Theme.selectSound);
    }

    private void Press()
    {
        if (Frame.RealTime >= lastPress + Rest) (since, last) = (Frame.RealTime, null);
        lastPress = Frame.RealTime;
    }

    private void MoveTo(Vector2 at)
    {
        if ((at - place).magnitude > SamePlace) End();
    }
}
