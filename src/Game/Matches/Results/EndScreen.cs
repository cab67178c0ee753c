using KX.Engine;
using Stage.Input;
using Stage.Windows;
using VL2.UI;

namespace VL2.Matches;

/// <summary>
/// Tells how a match has ended, and what can come next. For a moment no gamepad confirms anything or leads back: whoever sends soldiers until the end
/// still presses the same button. What is pushed or held since then selects nothing either, and the way on is there for the next press.
/// </summary>
public abstract class EndScreen : Container
{
    /// <summary>Seconds in which everybody sees who has won.</summary>
    private const float TimeToSeeWinner = 2;

    private double shownAt;

    /// <summary>Whether somebody has pressed a key, or pushed a stick, since all is in view.</summary>
    private bool isLed;

    /// <summary>Everybody who has played can choose how it goes on, also where only the first person leads the page below.</summary>
    public override bool IsLedBy(Pad pad) => true;

    /// <summary>Friends with gamepads and somebody with a mouse press in turn, and the buttons stay where they are.</summary>
    internal override bool keepsPrompts => true;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        shownAt = Frame.RealTime;
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (WindowSystem.Current == this && WindowInput.Selected == null) WindowInput.SelectFirst();
    }

    public override bool OnKey(Key key, bool repeated)
    {
        isLed |= state == WindowState.Shown && !repeated;
        return !isLed || base.OnKey(key, repeated);
    }

    public override bool OnPadButton(PadButton button)
        => (button is PadButton.South or PadButton.East && Frame.RealTime < shownAt + TimeToSeeWinner) || base.OnPadButton(button);
}
