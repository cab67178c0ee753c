using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows.Components;

namespace Stage.Windows.Routing;

/// <summary>
/// Tells what a sign or a thing is, while the mouse rests on it or a finger is held there. What a finger has found stays until the next press,
/// since a hand lies over it at first.
/// </summary>
internal sealed class SignReader
{
    /// <summary>Seconds until a sign says what it is. Whoever passes by on the way to something else reads nothing.</summary>
    private const float Patience = 0.5f;

    /// <summary>Seconds after which nobody has the mouse in hand any more, and all words are read.</summary>
    private const float ReadingTime = 10;

    private WindowObject? sign;
    private WordsWindow? words;
    private float restedFor;

    /// <summary>Where the mouse is, and for how many seconds it has been there.</summary>
    private Vector2 mouse;
    private float mouseRestedFor;

    /// <summary>Where the mouse rests, and whether it has come there to look, and not to press, drag or scroll.</summary>
    private (Vector2 place, bool isLook) rest;

    /// <summary>The last press of a finger, as long as that one rests, or what it has found is read.</summary>
    private PointerEvent? finger;

    /// <summary>Once for each frame.</summary>
    /// <param name="hovered">What lies under the mouse, the innermost first.</param>
    /// <returns>The press of a finger that has just found words. It means nothing else any more.</returns>
    public PointerEvent? Step(List<WindowObject> hovered)
    {
        mouseRestedFor = Utilities.Set(ref mouse, Pointers.mouse) ? 0 : mouseRestedFor + Frame.UnscaledDeltaTime;
        var found = LastDevice.current == InputDevice.Touch ? FindHeld()
            : mouseRestedFor < ReadingTime ? hovered.Find(part => part.isReadable) : null;
        if (found != sign) Turn(found);
        if (Routing.Press.IsDrag(rest.place, Pointers.mouse))
        {
            rest = (Pointers.mouse, true);
            if (restedFor <= Patience) restedFor = 0;
        }
        if (sign == null || restedFor > Patience || (finger == null && !rest.isLook)) return null;
        restedFor += Frame.UnscaledDeltaTime;
        if (restedFor <= Patience) return null;
        var (name, text) = sign.purpose?.Invoke() ?? (default, sign.meaning);
        var beside = sign.FindUp<ButtonComponent>() ?? sign; // words about a price don't cover the button that is to be pressed
        if (sign.window is not ExplanationWindow) Tips.CloseExplanation(); // nobody reads two things at once
        words = Tips.Show<WordsWindow>(beside, onParametersPass: tip => tip.OnParametersPass(name, text));
        return finger;
    }

    /// <summary>Takes the words away, since whoever clicks on a sign knows what it is. A finger may only want to ask.</summary>
    public void Press(PointerEvent at)
    {
        finger = at.pointer > 0 ? at : null;
        Turn(finger == null ? sign : null);
        if (finger == null) restedFor = float.PositiveInfinity;
    }

    /// <summary>The mouse does something where it is. Nobody has asked about what comes to lie under it by that.</summary>
    public void Use() => rest = (Pointers.mouse, false);

    /// <summary>
    /// The sign on which a finger is held, or was until there was something to read. Where holding does something of its own there is none.
    /// </summary>
    private WindowObject? FindHeld()
    {
        if (finger is not { } press) return null;
        var touch = Pointers.touches.FirstOrDefault(touch => touch.pointer == press.pointer && touch.phase < TouchPhase.Ended);
        var hasLeft = touch.pointer == 0 ? words == null : Routing.Press.IsDrag(press.position, touch.position);
        if (hasLeft) finger = null;
        if (hasLeft || !WindowInput.acceptsInput) return null;
        var found = WindowInput.FindAt(press.position)?.WithParents().FirstOrDefault(part => part.isReadable);
        return found is ButtonComponent { hearsLongPress: true } ? null : found;
    }

    private void Turn(WindowObject? found)
    {
        words?.Hide();
        (sign, words, restedFor) = (found, null, 0);
    }
}
