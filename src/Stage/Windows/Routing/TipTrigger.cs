using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows.Components;

namespace Stage.Windows.Routing;

/// <summary>
/// Shows a tip for an icon or item while the mouse rests on it or a finger holds it. A tip opened by a finger stays after the release, because until
/// then the hand may cover it.
/// </summary>
internal sealed class TipTrigger
{
    /// <summary>Seconds until the tip appears, so that it doesn't flash up when the mouse just passes.</summary>
    private const float Delay = 0.5f;

    /// <summary>Seconds without a mouse movement after which the mouse's tip disappears, because the player has surely read it.</summary>
    private const float ReadingTime = 10;

    private WindowObject? sign;
    private TextTipWindow? textTip;
    private float restedFor;

    /// <summary>The mouse's position, and the seconds since it last moved.</summary>
    private Vector2 mouse;
    private float mouseRestedFor;

    /// <summary>Where the mouse rests, and whether the player has moved it there to look, not to click, drag or scroll.</summary>
    private (Vector2 place, bool isLook) rest;

    /// <summary>The last press of a finger, while it is held or its tip is shown.</summary>
    private PointerEvent? finger;

    /// <summary>Shows and hides the tip. Call this once per frame.</summary>
    /// <param name="hovered">The parts under the mouse, the innermost first.</param>
    /// <returns>The press of a finger that has just opened a tip, and so no longer counts as a click; null otherwise.</returns>
    public PointerEvent? Step(List<WindowObject> hovered)
    {
        mouseRestedFor = Utilities.Set(ref mouse, Pointers.mouse) ? 0 : mouseRestedFor + Frame.UnscaledDeltaTime;
        var found = LastInputDevice.current == InputDevice.Touch ? FindHeld()
            : mouseRestedFor < ReadingTime ? hovered.Find(part => part.hasTip) : null;
        if (found != sign) Turn(found);
        if (Routing.PointerPress.IsDrag(rest.place, Pointers.mouse))
        {
            rest = (Pointers.mouse, true);
            if (restedFor <= Delay) restedFor = 0;
        }
        if (sign == null || restedFor > Delay || (finger == null && !rest.isLook)) return null;
        restedFor += Frame.UnscaledDeltaTime;
        if (restedFor <= Delay) return null;
        var (name, text) = sign.purpose?.Invoke() ?? (default, sign.meaning);
        var beside = sign.FindInParents<ButtonComponent>() ?? sign; // the tip for an icon on a button must not cover the button
        if (sign.window is not ExplanationWindow) Tips.CloseExplanation(); // only one explanation at a time
        textTip = Tips.Show<TextTipWindow>(beside, onParametersPass: tip => tip.OnParametersPass(name, text));
        return finger;
    }

    /// <summary>Hides the tip. After a mouse click it doesn't appear again at once, because the player seems to know the icon.</summary>
    public void Press(PointerEvent at)
    {
        finger = at.pointer > 0 ? at : null;
        Turn(finger == null ? sign : null);
        if (finger == null) restedFor = float.PositiveInfinity;
    }

    /// <summary>Called when the player clicks, drags or turns the wheel. A part that then appears under the resting mouse gets no tip.</summary>
    public void Use() => rest = (Pointers.mouse, false);

    /// <summary>The icon that a finger holds, or has held if its tip is still shown. Null if a long press on the icon has its own function.</summary>
    private WindowObject? FindHeld()
    {
        if (finger is not { } press) return null;
        var touch = Pointers.touches.FirstOrDefault(touch => touch.pointer == press.pointer && touch.phase < TouchPhase.Ended);
        var hasLeft = touch.pointer == 0 ? textTip == null : Routing.PointerPress.IsDrag(press.position, touch.position);
        if (hasLeft) finger = null;
        if (hasLeft || !WindowInput.acceptsInput) return null;
        var found = WindowInput.FindAt(press.position)?.WithParents().FirstOrDefault(part => part.hasTip);
        return found is ButtonComponent { handlesLongPress: true } ? null : found;
    }

    private void Turn(WindowObject? found)
    {
        textTip?.Hide();
        (sign, textTip, restedFor) = (found, null, 0);
    }
}
