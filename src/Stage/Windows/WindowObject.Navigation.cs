using KX;

namespace Stage.Windows;

/// <summary>Where a press of an arrow key or a gamepad leads.</summary>
public enum NavigationSide { None, Left, Right, Up, Down }

// How keys and gamepads reach it.
public abstract partial class WindowObject
{
    /// <summary>Whether arrow keys and gamepads can select it at all.</summary>
    public virtual bool isSelectable => false;

    /// <summary>Takes a selectable part out of the way of the selection.</summary>
    public bool skipsNavigation { get; set; }

    /// <summary>Whether left and right change it instead of leading on.</summary>
    public virtual bool isChangedBySides => false;

    /// <summary>Enter or the lowest gamepad button while it is selected. The answer says whether that counted.</summary>
    public virtual bool OnSubmit() => false;

    /// <summary>One of its parts was selected and wants to be seen: the place for scrolling to it.</summary>
    public virtual void OnPartSelected(WindowObject part) { }

    /// <summary>The rectangle that it covers on the stage.</summary>
    public Rect placeOnStage
    {
        get
        {
            var transform = worldTransform;
            var (first, last) = (transform.Apply(rect.position), transform.Apply(rect.position + rect.size));
            return new(first.x, first.y, last.x - first.x, last.y - first.y);
        }
    }
}
