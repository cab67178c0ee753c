using KX;

namespace Stage.Windows.Components;

/// <summary>A part being dragged. It follows the pointer, above everything else in the window.</summary>
public sealed class DraggedComponent : WindowComponent
{
    public const float Scale = 1.15f;

    private readonly WindowComponent thing;
    private readonly Vector2 thingSize;
    private PointerEvent pointer;

    public DraggedComponent(WindowComponent thing)
    {
        (this.thing, thingSize) = (thing, thing.size);
        Add(thing);
        thing.motion.ScaleTo(Scale);
    }

    /// <summary>The dragged part is ignored, so that the pointer finds the slot below it.</summary>
    protected override bool partsTakePointer => false;

    public void Follow(PointerEvent pointer)
    {
        this.pointer = pointer;
        ArrangeParts();
    }

    protected override void ArrangeParts()
    {
        if (thing.parent != this) return; // already dropped, but this node exists until the end of the frame
        var corner = ToLocal(pointer.position) - thingSize / 2;
        thing.Arrange(new(corner.x, corner.y, thingSize.x, thingSize.y));
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        thing.motion.ScaleTo(1);
    }
}
