using KX;

namespace Stage.Windows.Routing;

/// <summary>A mouse button or finger, from press to release.</summary>
/// <param name="canClick">Whether a release counts as a click. If not, the press can still turn into a drag.</param>
internal sealed class PointerPress(PointerEvent start, WindowObject owner, bool canClick)
{
    /// <summary>How far a press may move, in stage units, before it counts as a drag. Hands aren't steady.</summary>
    private const float DragDistance = 12;

    private bool hasWandered, hasRead;
    private bool isDrag;

    public PointerEvent start { get; } = start;

    /// <summary>Whether its owner has left the screen.</summary>
    public bool isOwnerGone => !owner.isActiveInTree || owner.window is { isOnScreen: false };

    /// <summary>Whether the pointer has moved far enough to count as a drag.</summary>
    public static bool IsDrag(Vector2 start, Vector2 now) => (now - start).magnitude > DragDistance;

    /// <summary>Offers a press to a part, and then to its parents. Returns the first one that handles the press; null if none does.</summary>
    public static WindowObject? FindOwner(WindowObject? pressed, PointerEvent start)
        => pressed?.WithParents().FirstOrDefault(part => part.OnPointerDown(start));

    public void Move(PointerEvent at)
    {
        if (isOwnerGone) return;
        at = at with { button = start.button };
        if (!hasWandered && IsDrag(start.position, at.position))
        {
            hasWandered = true;
            OfferDrag(at);
        }
        if (isDrag) owner.OnDragged(at);
        else owner.OnPointerMoved(at);
    }

    public void End(PointerEvent at)
    {
        if (isOwnerGone) Cancel();
        else if (isDrag) owner.OnDragEnd(at);
        else if (hasRead) Cancel();
        else Release(at);
    }

    /// <summary>Called when the finger has opened a tip. Its release then doesn't count as a click.</summary>
    public void Read() => hasRead = true;

    public void Cancel() => owner.OnPointerCancelled(start);

    private void Release(PointerEvent at)
    {
        owner.OnPointerUp(at);
        var isOnOwner = WindowInput.FindAt(at.position)?.WithParents().Contains(owner) ?? false;
        if (!isOnOwner || !WindowInput.acceptsInput) return;
        if (!canClick) ClickGuard.Decline(owner);
        else if (!owner.WithParents().Any(part => part.OnPointerClicked(at)) && GoesOnBelow()) Release(at);
    }

    private void OfferDrag(PointerEvent at)
    {
        if (owner.WithParents().FirstOrDefault(part => part.OnDragBegin(start, at)) is { } taker)
        {
            if (taker != owner) owner.OnPointerCancelled(start);
            (owner, isDrag) = (taker, true);
        }
        else if (GoesOnBelow()) OfferDrag(at);
    }

    /// <summary>If the owner has disappeared because of the press, passes the press on to the part below, as if it had started there.</summary>
    private bool GoesOnBelow()
    {
        if (!isOwnerGone || FindOwner(WindowInput.FindAt(start.position), start) is not { } below) return false;
        owner.OnPointerCancelled(start);
        owner = below;
        return true;
    }
}
