using KX;
using Stage.Scene;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>A node that is placed by its container, and places its own parts.</summary>
public abstract class PlacedNode : Node
{
    private const int MaxMeasured = 8;

    private bool isLayoutDirty = true;

    /// <summary>
    /// A cache of the last measured sizes. The container asks for the same sizes several times. Without the cache the whole subtree would be measured
    /// each time.
    /// </summary>
    private readonly List<(Vector2 available, Vector2 size)> measured = [];

    protected PlacedNode() => box = new(ForgetSizes);

    /// <summary>The layout properties of this node.</summary>
    public LayoutBox box { get; }

    /// <summary>How the parts are arranged; on top of each other by default.</summary>
    public ILayout layout { get; set; } = StackLayout.instance;

    /// <summary>Space between the edge and the parts.</summary>
    public Insets padding { get; set; }

    /// <summary>
    /// Whether a change inside the node never affects the layout around it. Only the node itself is then laid out again, not the whole window.
    /// </summary>
    protected virtual bool isLayoutIsland => parent is not PlacedNode;

    private bool hasOwnScale => float.IsFinite(box.largest);

    /// <summary>The size that the node wants in the available space, without its margin.</summary>
    public virtual Vector2 Measure(Vector2 available)
    {
        using var parts = FindPlacedParts();
        return layout.Measure(parts, Vector2.Max(Vector2.zero, available - padding.size)) + padding.size;
    }

    /// <summary>Puts the node at this place and arranges its parts.</summary>
    public virtual void Arrange(Rect place)
    {
        position = place.position;
        size = place.size;
        isLayoutDirty = false;
        ArrangeParts();
    }

    /// <summary>The size that the node wants, in its container's units.</summary>
    public Vector2 MeasureScaled(Vector2 available)
    {
        var scale = hasOwnScale ? FindScale(available.x) : 1;
        return scale * Measure(available / scale);
    }

    /// <summary>Puts the node at a place given in its container's units.</summary>
    public void ArrangeScaled(Rect place)
    {
        if (hasOwnScale)
        {
            scale = Vector2.one * FindScale(place.width);
            place = Unscale(place);
        }
        Arrange(place);
    }

    /// <summary>Converts the size of a place to the node's own units.</summary>
    protected Rect Unscale(Rect place) => place with { width = place.width / scale.x, height = place.height / scale.y };

    /// <summary>The scale of a node whose growth with the interface is limited, given the available width.</summary>
    protected virtual float FindScale(float room) => WindowSystem.GetLimitedScale(box.largest);

    protected virtual void ArrangeParts() => ArrangeParts(padding.Inside(rect));

    protected void ArrangeParts(Rect place)
    {
        using var parts = FindPlacedParts();
        layout.Arrange(parts, place);
    }

    /// <summary>The parts to arrange: all active ones.</summary>
    protected PooledList<PlacedNode> FindPlacedParts()
    {
        var parts = ListPool<PlacedNode>.Get();
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is PlacedNode { active: true } part) parts.Add(part);
        return parts;
    }

    /// <summary>Call this when the size of the content has changed. The layout is updated before the next drawing.</summary>
    public void InvalidateLayout()
    {
        isLayoutDirty = true;
        measured.Clear();
        if (!isLayoutIsland) (parent as PlacedNode)?.InvalidateLayout();
    }

    /// <summary>Clears the cached sizes of all parts. Some of them depend on the size of the screen, which may have changed.</summary>
    protected void ForgetAllSizes()
    {
        foreach (var part in FindAllInChildren<PlacedNode>()) part.measured.Clear();
    }

    private void ForgetSizes()
    {
        measured.Clear();
        if (!isLayoutIsland) (parent as PlacedNode)?.ForgetSizes();
    }

    /// <summary>Arranges all parts of a window or layout island if anything has changed.</summary>
    public void UpdateLayout()
    {
        if (isLayoutDirty) Arrange(new(position.x, position.y, size.x, size.y));
    }

    /// <summary>The size that the node wants with its margin, within the limits of its box.</summary>
    internal Vector2 GetDesiredSize(Vector2 available)
    {
        foreach (var last in measured)
            if (last.available.Equals(available)) return last.size;
        var most = box.RoomWithin(available);
        var size = box.SizeAround(box.isFixed ? most : MeasureScaled(most));
        if (measured.Count == MaxMeasured) measured.RemoveAt(0);
        measured.Add((available, size));
        return size;
    }

    /// <summary>Takes its place within the space given by the container.</summary>
    internal void Place(Rect slot, Align horizontal, Align vertical)
    {
        var room = box.margin.Inside(slot);
        var wanted = horizontal == Align.Stretch && vertical == Align.Stretch ? room.size : GetDesiredSize(slot.size) - box.margin.size;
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
