namespace Stage.Input;

/// <summary>
/// Delays some events to the next frame, for code that polls the input only once per frame. Such code would miss a gamepad button that is pressed and
/// released in the same frame, so the release is delayed. Polled keys are handled after all clicks of a frame, so a click that follows a key press is
/// delayed, too.
/// </summary>
internal sealed class DelayedEvents
{
    private readonly List<InputEvent> waiting = [];

    /// <summary>Returns the events that were delayed until this frame.</summary>
    public InputEvent[] TakeAll()
    {
        InputEvent[] taken = [.. waiting];
        waiting.Clear();
        return taken;
    }

    /// <summary>Returns the delayed events of one gamepad, so that they can be handled before its disconnection.</summary>
    public InputEvent[] TakeAll(int pad)
    {
        InputEvent[] taken = [.. waiting.Where(inputEvent => inputEvent.isPad && inputEvent.pad == pad)];
        waiting.RemoveAll(inputEvent => inputEvent.isPad && inputEvent.pad == pad);
        return taken;
    }

    /// <returns>
    /// Whether the event is delayed. All later events of the same gamepad, or of mouse and keyboard, are then delayed too, to keep the order.
    /// </returns>
    public bool Keep(InputEvent inputEvent)
    {
        var isEarly = inputEvent.isPad ? inputEvent.isPadRelease && Pad.Get(inputEvent.pad).hasNewInput
            : inputEvent.kind is InputKind.PointerDown or InputKind.PointerUp && Keyboard.hasNewPress;
        var waits = isEarly || waiting.Exists(other => (other.isPad, other.pad) == (inputEvent.isPad, inputEvent.pad));
        if (waits) waiting.Add(inputEvent);
        return waits;
    }
}
