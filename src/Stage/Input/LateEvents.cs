namespace Stage.Input;

/// <summary>
/// Delays some events by a frame. Matches poll gamepads once per frame. On a slow machine a button can be pressed and released between two polls, or
/// a button held with it released, and the press would be lost or mean something else. So releases in the same frame as a press are delivered in the
/// next one. Matches also poll keys, but after all clicks; so a mouse button waits for the next frame if a key was pressed before it in this one.
/// </summary>
internal sealed class LateEvents
{
    private readonly List<InputEvent> waiting = [];

    /// <summary>Returns the events delayed until this frame. They aren't delayed again, however slow the frames are.</summary>
    public InputEvent[] TakeAll()
    {
        InputEvent[] taken = [.. waiting];
        waiting.Clear();
        return taken;
    }

    /// <summary>Returns the delayed events of a gamepad that is being disconnected; in the next frame they would count as commands.</summary>
    public InputEvent[] TakeAll(int pad)
    {
        InputEvent[] taken = [.. waiting.Where(happened => happened.isPad && happened.pad == pad)];
        waiting.RemoveAll(happened => happened.isPad && happened.pad == pad);
        return taken;
    }

    /// <returns>
    /// Whether the event is delayed. All later events of the same gamepad, or of mouse and keyboard, are then delayed too, to keep the order.
    /// </returns>
    public bool Keep(InputEvent happened)
    {
        var isEarly = happened.isPad ? happened.isPadLetGo && Pad.Get(happened.pad).hasBegun
            : happened.kind is InputKind.PointerDown or InputKind.PointerUp && Keyboard.hasBegun;
        var waits = isEarly || waiting.Exists(other => (other.isPad, other.pad) == (happened.isPad, happened.pad));
        if (waits) waiting.Add(happened);
        return waits;
    }
}
