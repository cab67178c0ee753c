using KX;
using Stage.Windows.Layout;

namespace Stage.Windows;

// Its place, and the places of its parts.
public abstract partial class WindowObject
{
    private const int MostMeasured = 8;

    private bool layoutIsOld = true;

    /// <summary>
    /// What it has last wanted. Whatever holds it asks several times for the same, and without this each question would go down to the last part.
    /// </summary>
    private readonly List<(Vector2 available, Vector2 size)> measured = [];

    /// <summary>How its parts are placed: one over the other, unless something else is said.</summary>
    public ILayout layout { get; set; } = StackLayout.instance;

    /// <summary>Room between its edge and its parts.</summary>
    public Sides padding { get; set; }

    /// <summary>
    /// Whether what happens to its parts changes nothing around it. Then it places them by itself, and the rest of the window
    /// is left in peace.
    /// </summary>
    protected virtual bool isLayoutIsland => parent is not WindowObject;

    /// <summary>The parts that take part in the layout: all that are shown.</summary>
    protected WindowObject[] PlacedParts => [.. Children.OfType<WindowObject>().Where(part => part.active)];

    /// <summary>The room it wants, margin not included, when at most this much is to be had.</summary>
    public virtual Vector2 Measure(Vector2 available)
        => layout.Measure(PlacedParts, Vector2.Max(Vector2.zero, available - padding.size)) + padding.size;

    /// <summary>Takes its place in its parent and places its own parts.</summary>
    public virtual void Arrange(Rect place)
    {
        position = place.position;
        size = place.size;
        layoutIsOld = false;
        ArrangeParts();
    }

    protected virtual void ArrangeParts() => layout.Arrange(PlacedParts, padding.Inside(new(0, 0, size.x, size.y)));

    /// <summary>Call it when the size of the content has changed: everything finds its new place before it is drawn.</summary>
    public void InvalidateLayout()
    {
        layoutIsOld = true;
        measured.Clear();
        if (!isLayoutIsland) (parent as WindowObject)?.InvalidateLayout();
    }

    /// <summary>Some parts measure themselves by the screen.</summary>
    protected void ForgetAllSizes()
    {
        foreach (var part in FindAllDown<WindowObject>()) part.measured.Clear();
    }

    private void ForgetSizes()
    {
        measured.Clear();
        if (!isLayoutIsland) (parent as WindowObject)?.ForgetSizes();
    }

    /// <summary>For a window or an island: places all parts anew if something has changed.</summary>
    public void UpdateLayout()
    {
        if (layoutIsOld) Arrange(new(position.x, position.y, size.x, size.y));
    }

    /// <summary>The room it wants with its margin, after all wishes of its box.</summary>
    internal Vector2 Want(Vector2 available)
    {
        foreach (var last in measured)
            if (last.available.Equals(available)) return last.size;
        var most = Vector2.Min(Vector2.Max(Vector2.zero, available - box.margin.size), box.maximum);
        if (!float.IsNaN(box.width)) most.x = box.width;
        if (!float.IsNaN(box.height)) most.y = box.height;
        var size = float.IsNaN(box.width) || float.IsNaN(box.height) ? Measure(most) : most;
        if (!float.IsNaN(box.width)) size.x = box.width;
        if (!float.IsNaN(box.height)) size.y = box.height;
        size = Vector2.Max(box.minimum, Vector2.Min(size, box.maximum)) + box.margin.size;
        if (measured.Count == MostMeasured) measured.RemoveAt(0);
        measured.Add((available, size));
        return size;
    }

    /// <summary>Takes its place within the room that its container gives it.</summary>
    internal void Place(Rect slot, Align horizontal, Align vertical)
    {
        var room = box.margin.Inside(slot);
        var wanted = horizontal == Align.Stretch && vertical == Align.Stretch ? room.size : Want(slot.size) - box.margin.size;
        var (x, width) = Fit(horizontal, room.x, room.width, wanted.x, box.width, box.maximum.x);
        var (y, height) = Fit(vertical, room.y, room.height, wanted.y, box.height, box.maximum.y);
        Arrange(new(x, y, width, height));
    }

    /// <summary>An element that would be stretched beyond its size is centred instead.</summary>
    private static (float start, float length) Fit(Align align, float start, float room, float wanted, float whole, float most)
    {
        if (align == Align.Stretch)
        {
            var length = MathF.Min(room, float.IsNaN(whole) ? most : whole);
            return (start + (room - length) / 2, length);
        }
        wanted = MathF.Min(wanted, room);
        return align switch
        {
            Align.Center => (start + (room - wanted) / 2, wanted),
            Align.End => (start + room - wanted, wanted),
            _ => (start, wanted),
        };
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (isLayoutIsland) UpdateLayout();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        InvalidateLayout();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        InvalidateLayout();
    }
}
