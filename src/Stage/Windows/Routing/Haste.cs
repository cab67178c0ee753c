using KX;
using KX.Engine;
using Stage.Input;
using Stage.Sounds;

namespace Stage.Windows.Routing;

/// <summary>
/// Whoever presses through one window after the other, without moving, is quicker than the eye: the last press would reach what has come to light
/// below them, such as a price. There it counts only after a rest, or a movement.
/// </summary>
internal sealed class Haste
{
    /// <summary>Seconds without a press in which everybody sees what is there.</summary>
    private const double Rest = 1.5;

    /// <summary>In units of the stage. A hand that rests on a mouse shakes, and no finger comes down twice in exactly the same place.</summary>
    private const float SamePlace = 24;

    private Vector2 place;
    private double since, lastPress = double.NegativeInfinity;
    private Type? last;

    /// <summary>What the last press has reached; null when the hand has moved since then.</summary>
    private WindowObject? reached;

    /// <summary>
    /// Whether somebody has aimed at what the last press has reached. Otherwise it has come to lie under their hand, at the place of something else
    /// that they were pressing, however slowly.
    /// </summary>
    public bool isAimed { get; private set; } = true;

    public void Hear(in InputEvent happened)
    {
        switch (happened.kind)
        {
            case InputKind.PointerDown:
                MoveTo(happened.position);
                place = happened.position;
                Press();
                break;
            case InputKind.PointerMoved:
                MoveTo(happened.position);
                break;
            case InputKind.KeyDown when happened.key == Key.Enter:
            case InputKind.PadDown when happened.padButton == PadButton.South:
                if (!happened.repeated) Press();
                break;
            case InputKind.KeyDown or InputKind.PadDown or InputKind.Wheel:
            case InputKind.PadStick when happened.position.magnitude > 0.5f: // less is a stick at rest
                End();
                break;
        }
    }

    /// <summary>Ends the haste, since the player looks at what they do.</summary>
    public void End() => (lastPress, last, reached) = (double.NegativeInfinity, null, null);

    /// <summary>Whether the press that has just come counts there.</summary>
    public bool Allows(WindowObject part)
    {
        if (part.window?.litSince >= since && !part.IsMeantAfter(last)) return false;
        isAimed = reached == null || reached == part;
        (last, reached) = (part.GetType(), part);
        return true;
    }

    /// <summary>Lets a part that could be pressed say that it is there, and waits.</summary>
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
