using KX.Engine;
using Stage.Input;
using Stage.Windows;
using VL2.UI;

namespace VL2.Matches;

/// <summary>
/// The base of windows at the end of a match. They ignore input that may still be meant for the match: keys and sticks that are still held, and for a
/// moment the confirm and back buttons of gamepads.
/// </summary>
public abstract class EndScreen : Container
{
    /// <summary>Seconds during which the confirm and back buttons of gamepads are ignored, so that everybody sees who has won.</summary>
    private const float TimeToSeeWinner = 2;

    private double shownAt;

    /// <summary>Whether a key was pressed or a stick pushed since the window was fully visible.</summary>
    private bool isLed;

    /// <summary>All players at this machine can choose what comes next, not only the first one.</summary>
    public override bool IsControlledBy(Pad pad) => true;

    /// <summary>
    /// Keeps the gamepad prompts while another player uses the mouse. If they disappeared and came back each time, the buttons would move.
    /// </summary>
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
