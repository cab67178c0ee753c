using KX;
using Stage.Scene;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>A node that gets its place from what holds it, and gives places to its parts.</summary>
public abstract class PlacedNode : Node
{
    private const int MostMeasured = 8;

    private bool layoutIsOld = true;

    /// <summary>
    /// The sizes that the node has last wanted. Whatever holds it asks several times for the same, and without this each question would go down to
    /// the last part.
    /// </summary>
    private readonly List<(Vector2 available, Vector2 size)> measured = [];

    protected PlacedNode() => box = new(ForgetSizes);

    /// <summary>The node's wishes for its own place.</summary>
    public Box box { get; }

    /// <summary>How its parts are placed: one over the other, unless something else is said.</summary>
    public ILayout layout { get; set; } = StackLayout.instance;

    /// <summary>Room between its edge and its parts.</summary>
    public Sides padding { get; set; }

    /// <summary>
    /// Whether what happens to its parts changes nothing around it. Then it places them by itself, and the rest of the window is left in peace.
    /// </summary>
    protected virtual bool isLayoutIsland => parent is not PlacedNode;

    private bool hasOwnScale => float.IsFinite(box.largest);

    /// <summary>The room it wants, margin not included, when at most this much is to be had.</summary>
    public virtual Vector2 Measure(Vector2 available)
    {
        using var parts = FindPlacedParts();
        return layout.Measure(parts, Vector2.Max(Vector2.zero, available - padding.size)) + padding.size;
    }

    /// <summary>Takes its place in its parent and places its own parts.</summary>
    public virtual void Arrange(Rect place)
    {
        position = place.position;
        size = place.size;
        layoutIsOld = false;
        ArrangeParts();
    }

    /// <summary>The room it wants in units of what holds it, whatever its own scale is.</summary>
    public Vector2 MeasureScaled(Vector2 available)
    {
        var scale = hasOwnScale ? FindScale(available.x) : 1;
        return scale * Measure(available / scale);
    }

    /// <summary>Takes a place that is given in units of what holds it, whatever its own scale is.</summary>
    public void ArrangeScaled(Rect place)
    {
        if (hasOwnScale)
        {
            scale = Vector2.one * FindScale(place.width);
            place = Unscale(place);
        }
        Arrange(place);
    }

    /// <summary>Writes the size of a place in the node's own units.</summary>
    protected Rect Unscale(Rect place) => place with { width = place.width / scale.x, height = place.height / scale.y };

    /// <summary>The scale of a node that doesn't grow with the interface without end, where there is this much room for its width.</summary>
    protected virtual float FindScale(float room) => WindowSystem.GrowUpTo(box.largest);

    protected virtual void ArrangeParts() => ArrangeParts(padding.Inside(rect));

    protected void ArrangeParts(Rect place)
    {
        using var parts = FindPlacedParts();
        layout.Arrange(parts, place);
    }

    /// <summary>Finds the parts that take part in the layout: all that are shown.</summary>
    protected PooledList<PlacedNode> FindPlacedParts()
    {
        var parts = ListPool<PlacedNode>.Get();
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is PlacedNode { active: true } part) parts.Add(part);
        return parts;
    }

    /// <summary>Call it when the size of the content has changed: everything finds its new place before it is drawn.</summary>
    public void InvalidateLayout()
    {
        layoutIsOld = true;
        measured.Clear();
        if (!isLayoutIsland) (parent as PlacedNode)?.InvalidateLayout();
    }

    /// <summary>Forgets the sizes of all parts, since some of them measure themselves by the screen.</summary>
    protected void ForgetAllSizes()
    {
        foreach (var part in FindAllDown<PlacedNode>()) part.measured.Clear();
    }

    private void ForgetSizes()
    {
        measured.Clear();
        if (!isLayoutIsland) (parent as PlacedNode)?.ForgetSizes();
    }

    /// <summary>Places all parts of a window or an island anew if something has changed.</summary>
    public void UpdateLayout()
    {
        if (layoutIsOld) Arrange(new(position.x, position.y, size.x, size.y));
    }

    /// <summary>The room it wants with its margin, after all wishes of its box.</summary>
    internal Vector2 Want(Vector2 available)
    {
        foreach (var last in measured)
            if (last.available.Equals(available)) return last.size;
        var most = box.RoomWithin(available);
        var size = box.SizeAround(box.isFixed ? most : MeasureScaled(most));
        if (measured.Count == MostMeasured) measured.RemoveAt(0);
        measured.Add((available, size));
        return size;
    }

    /// <summary>Takes its place within the room that its container gives it.</summary>
    internal void Place(Rect slot, Align horizontal, Align vertical)
    {
        var room = box.margin.Inside(slot);
        var wanted = horizontal == Align.Stretch && vertical == Align.Stretch ? room.size : Want(slot.size) - box.margin.size;
        ArrangeScaled(box.Fit(room, wanted, horizontal, vertical));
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
