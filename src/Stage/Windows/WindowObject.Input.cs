using KX;
using KX.Content;
using Stage.Input;

namespace Stage.Windows;

// Input. A press goes to the topmost object under the pointer. If its OnPointerDown returns false, its parents get the press, one after another,
// until one of them returns true.
public abstract partial class WindowObject
{
    /// <summary>Whether the pointer can hit this object. If not, it hits what is behind.</summary>
    public virtual bool takesPointer => hasTip;

    /// <summary>Whether the pointer can hit the parts of this object.</summary>
    protected virtual bool partsTakePointer => true;

    /// <summary>Whether the pointer can hit the parts of this object only within the object's own rectangle.</summary>
    public virtual bool clipsParts => false;

    /// <summary>Whether a click on this object gives it the keyboard focus.</summary>
    public virtual bool isFocusable => false;

    public virtual bool OnPointerDown(PointerEvent press) => false;
    public virtual void OnPointerMoved(PointerEvent move) { }
    public virtual void OnPointerUp(PointerEvent release) { }

    /// <summary>Called when a press on the object is cancelled, for example because the window has closed.</summary>
    public virtual void OnPointerCancelled(PointerEvent press) { }

    /// <summary>Called for a press and release on the object. Returns whether it was handled.</summary>
    public virtual bool OnPointerClicked(PointerEvent click) => false;

    /// <summary>An explanation of the object, shown as a tip when the mouse or a finger rests on it.</summary>
    public LocalizationKey meaning { get; set; }

    /// <summary>
    /// A name and an explanation, shown as a tip like <see cref="meaning"/>. Unlike <see cref="meaning"/>, they aren't used as the prompt for a
    /// gamepad button, because they don't say what a press does.
    /// </summary>
    public Func<(LocalizationKey name, LocalizationKey use)>? purpose { get; set; }

    internal bool hasTip => purpose != null || !meaning.IsNone();

    /// <summary>
    /// Whether the object accepts a press although a window above it has closed since the last pause between presses. This allows players to go back
    /// several times quickly, or to collect one gift after another.
    /// </summary>
    /// <param name="last">The type of the part that last accepted a press; null if none has since the pause.</param>
    public virtual bool AcceptsPressAfter(Type? last) => false;

    public virtual void OnPointerEntered(PointerEvent move) { }
    public virtual void OnPointerExited(PointerEvent move) { }

    /// <summary>
    /// Called when a press has moved away from its start, first for the object that handled the press, then for its parents. The first object that
    /// returns true gets the drag.
    /// </summary>
    public virtual bool OnDragBegin(PointerEvent press, PointerEvent move) => false;
    public virtual void OnDragged(PointerEvent move) { }
    public virtual void OnDragEnd(PointerEvent release) { }

    /// <summary>Called to scroll by wheel, keys or gamepad. A positive y means up.</summary>
    public virtual bool OnScrolled(PointerEvent at, Vector2 turns) => false;

    /// <summary>
    /// Called when a key is pressed or repeats, first for the selected object, then for its parents until one of them returns true.
    /// </summary>
    public virtual bool OnKey(Key key, bool repeated) => false;

    /// <summary>Called for typed text, after processing by the system's input method.</summary>
    public virtual bool OnText(string text) => false;

    public virtual void OnFocusGained() { }
    public virtual void OnFocusLost() { }

    /// <summary>Whether arrow keys and gamepads can select this object, unless <see cref="skipsNavigation"/> is set.</summary>
    public virtual bool isSelectable => false;

    /// <summary>Excludes a selectable part from keyboard and gamepad navigation.</summary>
    public bool skipsNavigation { get; set; }

    /// <summary>Whether left and right act on this object, such as a slider, instead of moving the selection.</summary>
    public virtual bool usesLeftRight => false;

    /// <summary>Called for Enter or the bottom gamepad button while selected. Returns whether it was handled.</summary>
    public virtual bool OnSubmit() => false;

    /// <summary>Called when a part inside this one was selected, for example to scroll to it.</summary>
    public virtual void OnPartSelected(WindowObject part) { }

    /// <summary>The rectangle that it covers on the stage.</summary>
    public Rect placeOnStage => worldTransform.ApplyToRect(rect);

    /// <summary>Converts a point of the stage to the object's own space.</summary>
    public Vector2 ToLocal(Vector2 position) => worldTransform.Inverse().Apply(position);

    /// <summary>The topmost part of this object under the pointer, or the object itself; null if the pointer hits neither.</summary>
    public WindowObject? FindUnder(PointerEvent at) => FindAt(localTransform.Apply(ToLocal(at.position)));

    /// <summary>
    /// The topmost part of this object at a point, or the object itself; null if a press there hits neither. The point is in the space of the
    /// object's parent.
    /// </summary>
    public WindowObject? FindAt(Vector2 place)
    {
        if (!active || alpha <= 0) return null;
        var inside = localTransform.Inverse().Apply(place);
        var isInside = rect.Contains(inside);
        if (clipsParts && !isInside) return null;
        for (var i = partsTakePointer ? Children.Count - 1 : -1; i >= 0; i--)
            if (Children[i] is WindowObject part && part.FindAt(inside) is { } found) return found;
        return isInside && takesPointer ? this : null;
    }

    /// <summary>This object and its parents, up to the window.</summary>
    internal IEnumerable<WindowObject> WithParents()
    {
        for (var part = this; part != null; part = part.parent?.FindInParents<WindowObject>()) yield return part;
    }
}
