using KX;
using KX.Content;
using Stage.Input;

namespace Stage.Windows;

// What a person does to it. Each event goes to the uppermost object under the pointer that takes presses; where the answer
// is "not handled", its parents are asked in turn. Whoever handled the press gets its moves and its release too.
public abstract partial class WindowObject
{
    /// <summary>Whether the pointer finds it at all; otherwise it looks through to what lies behind.</summary>
    public virtual bool takesPointer => isReadable;

    /// <summary>Whether the pointer finds its parts.</summary>
    protected virtual bool partsTakePointer => true;

    /// <summary>Whether its parts can't be seen or pressed outside its own rectangle.</summary>
    public virtual bool clipsParts => false;

    /// <summary>Whether it can hold the keyboard: a press on it gives it the keys.</summary>
    public virtual bool takesKeys => false;

    public virtual bool OnPointerDown(PointerEvent press) => false;
    public virtual void OnPointerMoved(PointerEvent move) { }
    public virtual void OnPointerUp(PointerEvent release) { }

    /// <summary>The press ended without a release: another object took it over as a drag, or the window went away.</summary>
    public virtual void OnPointerCancelled(PointerEvent press) { }

    /// <summary>Pressed and released on it. The answer says whether that counted.</summary>
    public virtual bool OnPointerClicked(PointerEvent click) => false;

    /// <summary>What the object is, for signs that have no words of their own. Whoever lets the mouse or a finger rest on one reads it.</summary>
    public LocalizationKey meaning { get; set; }

    /// <summary>
    /// What the object is called and what it is good for, if it is something that people collect. It is read like the meaning, but only by those who
    /// point, since it says nothing of what a press does.
    /// </summary>
    public Func<(LocalizationKey name, LocalizationKey use)>? purpose { get; set; }

    internal bool isReadable => purpose != null || !meaning.IsNone();

    /// <summary>
    /// Whether a press in haste is meant for it, though it has only come to light since the last one: somebody goes back several times, or takes one
    /// gift after the other.
    /// </summary>
    /// <param name="last">The kind of thing that took the last press, if any did.</param>
    public virtual bool IsMeantAfter(Type? last) => false;

    public virtual void OnPointerEntered(PointerEvent move) { }
    public virtual void OnPointerLeft(PointerEvent move) { }

    /// <summary>
    /// A press has moved away from its place. The object that answers yes gets the drag; the one that had the press loses it. Asked from the pressed
    /// object upwards.
    /// </summary>
    public virtual bool OnDragBegin(PointerEvent press, PointerEvent move) => false;
    public virtual void OnDragged(PointerEvent move) { }
    public virtual void OnDragEnd(PointerEvent release) { }

    /// <summary>The wheel turned: y above 0 turns away from the person.</summary>
    public virtual bool OnScrolled(PointerEvent at, Vector2 turns) => false;

    /// <summary>A key went down or repeats. Only the object that holds the keyboard hears it, then its parents.</summary>
    public virtual bool OnKey(Key key, bool repeated) => false;

    /// <summary>Typed text, after the system's own composing.</summary>
    public virtual bool OnText(string text) => false;

    public virtual void OnFocusGained() { }
    public virtual void OnFocusLost() { }

    /// <summary>Whether arrow keys and gamepads can select it at all.</summary>
    public virtual bool isSelectable => false;

    /// <summary>Takes a selectable part out of the way of the selection.</summary>
    public bool skipsNavigation { get; set; }

    /// <summary>Whether left and right change it instead of leading on.</summary>
    public virtual bool isChangedBySides => false;

    /// <summary>Enter or the lowest gamepad button while it is selected. The answer says whether that counted.</summary>
    public virtual bool OnSubmit() => false;

    /// <summary>A part within this one was selected and wants to be seen: the place for scrolling to it.</summary>
    public virtual void OnPartSelected(WindowObject part) { }

    /// <summary>The rectangle that it covers on the stage.</summary>
    public Rect placeOnStage => worldTransform.ApplyToRect(rect);

    /// <summary>Takes a place on the stage into the object's own space.</summary>
    public Vector2 ToLocal(Vector2 position) => worldTransform.Inverse().Apply(position);

    /// <summary>The uppermost of its parts below the pointer that takes presses.</summary>
    public WindowObject? FindUnder(PointerEvent at) => FindAt(localTransform.Apply(ToLocal(at.position)));

    /// <summary>The uppermost object at this place that takes presses; the place is in the space of its parent.</summary>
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

    /// <summary>Itself and all objects around it, up to the window.</summary>
    internal IEnumerable<WindowObject> WithParents()
    {
        for (var part = this; part != null; part = part.parent?.FindUp<WindowObject>()) yield return part;
    }
}
