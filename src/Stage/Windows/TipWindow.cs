using KX;

namespace Stage.Windows;

/// <summary>
/// The preferred side of a tip. With NeverBelow it doesn't cover what is below the element: if there is no space above, it goes to the left.
/// </summary>
public enum TipSide { Up, Down, NeverBelow }

/// <summary>A small window beside an element, as large as its content.</summary>
public abstract class TipWindow : LayoutWindow
{
    protected TipWindow() => isOverlay = letsPointerThrough = true;

    /// <summary>The element that the tip explains.</summary>
    public WindowObject? source { get; private set; }

    public TipSide side { get; private set; }

    internal void Attach(WindowObject element, TipSide wanted) => (source, side) = (element, wanted);

    protected override Rect PlaceOn(Rect screen)
    {
        if (source is not { isActiveInTree: true }) return new(position.x, position.y, size.x, size.y);
        var element = source.placeOnStage;
        var inside = screen.Inset(Theme.smallGap);
        var wanted = GetDesiredSize(inside.size);
        var above = element.yMin - Theme.smallGap - wanted.y;
        var below = element.yMax + Theme.smallGap;
        var fitsAbove = above >= inside.yMin;
        var fitsBelow = below + wanted.y <= inside.yMax;
        if (side == TipSide.NeverBelow && !fitsAbove)
            return new(Keep(element.xMin - Theme.smallGap - wanted.x, wanted.x, inside.xMin, inside.xMax),
                Keep(element.center.y - wanted.y / 2, wanted.y, inside.yMin, inside.yMax), wanted.x, wanted.y);
        var goesUp = side is TipSide.Up or TipSide.NeverBelow ? fitsAbove || !fitsBelow : fitsAbove && !fitsBelow;
        return new(Keep(element.center.x - wanted.x / 2, wanted.x, inside.xMin, inside.xMax),
            Keep(goesUp ? above : below, wanted.y, inside.yMin, inside.yMax), wanted.x, wanted.y);
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        motion.Appear();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        motion.Vanish();
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (isOnScreen && source is not { isActiveInTree: true, window.isOnScreen: true }) Hide();
    }

    private static float Keep(float start, float length, float min, float max) => MathF.Max(min, MathF.Min(start, max - length));
}
