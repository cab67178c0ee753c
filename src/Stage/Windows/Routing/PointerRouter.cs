using KX;
using Stage.Input;

namespace Stage.Windows.Routing;

/// <summary>
/// Sends mouse and finger events to the part at their position. The part that handles a press also gets its moves and its release, unless another
/// part takes over the press as a drag.
/// </summary>
internal sealed class PointerRouter
{
    private readonly List<PointerPress> presses = [];
    private readonly TipTrigger tipTrigger = new();
    private WindowObject? pointedAt;
    private Vector2 mouse = new(float.MinValue, float.MinValue);

    /// <summary>The topmost part under the mouse, and its parents.</summary>
    public List<WindowObject> hovered { get; } = [];

    /// <summary>
    /// Whether parts react to the position of the mouse. They don't after a touch, or while a part is selected by keys or a gamepad.
    /// </summary>
    private static bool isMousePointing
        => LastInputDevice.current == InputDevice.Mouse || (LastInputDevice.isSelecting && WindowInput.Selected == null);

    public void Handle(in InputEvent inputEvent)
    {
        var at = new PointerEvent(inputEvent.pointer, inputEvent.button, inputEvent.position);
        if (inputEvent.isPointer && at.pointer == 0) mouse = at.position;
        if (inputEvent.kind is InputKind.PointerDown or InputKind.PointerUp or InputKind.Wheel || presses.Count > 0) tipTrigger.Use();
        switch (inputEvent.kind)
        {
            case InputKind.PointerDown:
                Begin(at);
                break;
            case InputKind.PointerMoved:
                foreach (var press in presses.FindAll(press => press.start.pointer == at.pointer)) press.Move(at);
                break;
            case InputKind.PointerUp:
                WindowInput.RaisePointerUp(at);
                if (TakeOut(at) is { } ended) ended.End(at);
                break;
            case InputKind.PointerCancelled:
                TakeOut(at)?.Cancel();
                break;
            case InputKind.FocusLost:
                foreach (var press in presses.ToArray()) TakeOut(press.start)?.Cancel();
                break;
            case InputKind.Wheel:
                Scroll(inputEvent.position);
                break;
        }
    }

    /// <summary>Call this once per frame, because parts can also move while the mouse rests.</summary>
    public void UpdateHover()
    {
        FindHovered();
        if (tipTrigger.Step(hovered) is { } reading) presses.Find(press => press.start == reading)?.Read();
    }

    private void FindHovered()
    {
        foreach (var press in presses.ToArray())
            if (press.isOwnerGone) TakeOut(press.start)!.Cancel();
        if (!WindowInput.acceptsInput && pointedAt is { isActiveInTree: true, window.isOnScreen: true }) return; // blocked input doesn't end hovering
        var found = isMousePointing && WindowInput.acceptsInput ? WindowInput.FindAt(mouse) : null;
        if (found == pointedAt) return;
        pointedAt = found;
        var now = found == null ? [] : found.WithParents().ToList();
        var at = new PointerEvent(0, 0, mouse);
        foreach (var left in hovered.Except(now).ToArray()) left.OnPointerExited(at);
        foreach (var entered in now.Except(hovered).ToArray()) entered.OnPointerEntered(at);
        hovered.Clear();
        hovered.AddRange(now);
    }

    private void Begin(PointerEvent at)
    {
        TakeOut(at)?.Cancel(); // if the release of an earlier press got lost
        tipTrigger.Press(at);
        WindowInput.RaisePointerDown(at);
        if (!WindowInput.acceptsInput) return;
        var pressed = WindowInput.FindAt(at.position);
        WindowInput.CommitComposition();
        WindowInput.Select(pressed?.WithParents().FirstOrDefault(part => part.isFocusable));
        if (pressed?.WithParents().FirstOrDefault(part => part.isSelectable) is { window: { } window } used) window.lastUsed = used;
        if (PointerPress.FindOwner(pressed, at) is { } owner) presses.Add(new PointerPress(at, owner, WindowInput.clickGuard.Allows(owner)));
    }

    private PointerPress? TakeOut(PointerEvent at)
    {
        var index = presses.FindIndex(press => press.start.pointer == at.pointer && press.start.button == at.button);
        if (index < 0) return null;
        var press = presses[index];
        presses.RemoveAt(index);
        return press;
    }

    private void Scroll(Vector2 turns)
    {
        if (!WindowInput.acceptsInput) return;
        var at = new PointerEvent(0, 0, mouse);
        WindowInput.FindAt(mouse)?.WithParents().FirstOrDefault(part => part.OnScrolled(at, turns));
    }
}
