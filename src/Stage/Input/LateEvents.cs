namespace Stage.Input;

/// <summary>
/// Matches ask in each frame what is held on a gamepad. On a slow machine a press can come and go between two frames, and the button that was held
/// with it as well: then it would do nothing, or something else. So what is let go in the frame of a press is heard in the next one. They ask for
/// keys, too, and only after all clicks: so a mouse button waits for the next frame if a key was pressed before it in this one.
/// </summary>
internal sealed class LateEvents
{
    private readonly List<InputEvent> waiting = [];

    /// <summary>What has waited for this frame. It doesn't wait again, however slow the frames are.</summary>
    public InputEvent[] TakeAll()
    {
        InputEvent[] taken = [.. waiting];
        waiting.Clear();
        return taken;
    }

    /// <summary>What has waited on a gamepad that goes: the next frame would take it for an order.</summary>
    public InputEvent[] TakeAll(int pad)
    {
        InputEvent[] taken = [.. waiting.Where(happened => happened.isPad && happened.pad == pad)];
        waiting.RemoveAll(happened => happened.isPad && happened.pad == pad);
        return taken;
    }

    /// <returns>Whether the event waits for the next frame. All that follows on the same gamepad, or on mouse and keys, waits with it.</returns>
    public bool Keep(InputEvent happened)
    {
        var isEarly = happened.isPad ? happened.isPadLetGo && Pad.Get(happened.pad).hasBegun
            : happened.kind is InputKind.PointerDown or InputKind.PointerUp && Keyboard.hasBegun;
        var waits = isEarly || waiting.Exists(other => (other.isPad, other.pad) == (happened.isPad, happened.pad));
        if (waits) waiting.Add(happened);
        return waits;
    }
}
