namespace Stage.Windows.Components;

/// <summary>Lies over everything else in its window and holds a panel beside another part. A press beside it closes it.</summary>
internal sealed class OverlayComponent : WindowComponent
{
    private readonly WindowObject anchor;
    private readonly PanelComponent panel;

    public OverlayComponent(WindowObject anchor, PanelComponent panel)
    {
        (this.anchor, this.panel) = (anchor, panel);
        Add(panel);
        panel.motion.Appear();
    }

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press)
    {
        Hide(Appearance.Animated, Destroy);
        return true;
    }

    /// <summary>Below its anchor, or above it where there is more room.</summary>
    protected override void ArrangeParts()
    {
        var corner = ToLocal(anchor.worldTransform.Apply(default));
        var below = corner.y + anchor.size.y;
        var isAbove = size.y - below < corner.y;
        var room = (isAbove ? corner.y : size.y - below) - Theme.smallGap;
        var height = MathF.Min(room, panel.Want(new(anchor.size.x, room)).y);
        panel.Arrange(new(corner.x, isAbove ? corner.y - height : below, anchor.size.x, height));
    }
}
