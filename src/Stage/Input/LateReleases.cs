namespace Stage.Input;

/// <summary>
/// Matches ask in each frame what is held on a gamepad. On a slow machine a press can come and go between two frames, and the button that was held
/// with it as well: then it would do nothing, or something else. So what is let go in the frame of a press is heard in the next one.
/// </summary>
internal sealed class LateReleases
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
        InputEvent[] taken = [.. waiting.Where(happened => happened.pad == pad)];
        waiting.RemoveAll(happened => happened.pad == pad);
        return taken;
    }

    /// <returns>Whether the event waits for the next frame. All that follows on the same gamepad waits with it.</returns>
    public bool Keep(InputEvent happened)
    {
        if (!happened.isPad) return false;
        var waits = (happened.isPadLetGo && Pad.Get(happened.pad).hasBegun) || waiting.Exists(other => other.pad == happened.pad);
        if (waits) waiting.Add(happened);
        return waits;
    }
}
