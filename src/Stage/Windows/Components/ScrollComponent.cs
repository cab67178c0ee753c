using KX;
using KX.Engine;
using Stage.Drawing;

namespace Stage.Windows.Components;

/// <summary>
/// Shows content that can be larger than this component, and scrolls it. Positions from 0 to 1 count from the left and from the bottom, so (0, 1) is
/// the upper left corner.
/// </summary>
public partial class ScrollComponent : WindowComponent
{
    /// <summary>How far the clip extends beyond the view in a direction that doesn't scroll, for shadows and animations.</summary>
    private const float Bleed = 20;

    private const float ShrinkStep = 0.05f;

    /// <summary>With <see cref="shrinksToFit"/>, content that is too long by less than this share of the view is scaled down to fit.</summary>
    private const float Nearly = 0.1f;

    /// <summary>
    /// The smallest scale to which content shrinks because it is slightly too long or has parts that must stay visible, as a share of
    /// <see cref="WindowSystem.usualScale"/>.
    /// </summary>
    private const float BorderShare = 0.85f;

    private readonly bool horizontal;
    private readonly bool vertical;
    private readonly ScrollBar bar = new();
    private ScrollAxis x;
    private ScrollAxis y;
    private Vector2 lastOffset;
    private Vector2 contentHome;

    /// <summary>The part that <see cref="KeepMiddle"/> keeps in the middle; null if there is none.</summary>
    private WindowObject? middle;

    /// <summary>
    /// The scale to which the content was reduced to fit, and the size of the view at that time. While the view has this size, the scale isn't
    /// increased again, because the content would jump whenever a line appears or disappears.
    /// </summary>
    private (Vector2 room, float scale) fitted;

    /// <summary>
    /// The last layout: the size of the view, the scale and the size of the content, and the parts that had to be visible. If nothing else has
    /// changed, the next layout keeps the scale. Trying other scales changes the width of parts, and some parts then request a new layout, which
    /// could go on forever.
    /// </summary>
    private (Vector2 room, float scale, Vector2 content, WindowObject[] seen) settled = (default, 1, default, []);

    public ScrollComponent(WindowObject? content = null, bool horizontal = false, bool vertical = true)
    {
        (this.horizontal, this.vertical) = (horizontal, vertical);
        if (content != null) this.content = Add(content);
    }

    public WindowObject? content { get; }

    /// <summary>The largest height that this component asks for, even if its content is higher.</summary>
    public float maxPreferredHeight { get; init; } = float.PositiveInfinity;

    /// <summary>Whether to scale down content that almost fits, instead of scrolling it.</summary>
    public bool shrinksToFit { get; init; }

    /// <summary>The scale to which content that is too long can shrink before it scrolls.</summary>
    public float minScale { get; set; } = 1;

    /// <summary>Space kept free for the vertical scroll bar.</summary>
    public float barRoom { get; set; } = ScrollBar.Width + 8;

    public Vector2 contentSize => new(x.content, y.content);

    /// <summary>The distance from the content's upper left corner to the view's.</summary>
    public Vector2 offset => new(x.offset, y.offset);

    /// <summary>The largest offset.</summary>
    internal Vector2 reach => new(x.longest, y.longest);

    public Vector2 normalizedPosition
    {
        get => new(x.longest > 0 ? x.offset / x.longest : 0, y.longest > 0 ? 1 - y.offset / y.longest : 1);
        set
        {
            x.JumpTo(value.x * x.longest);
            y.JumpTo((1 - value.y) * y.longest);
            middle = null;
            PlaceContent();
        }
    }

    /// <summary>Raised when the position has changed.</summary>
    public event Action<Vector2>? Scrolled;

    /// <summary>Scrolls smoothly to a position.</summary>
    public void MoveTo(Vector2 position)
    {
        x.MoveTo(position.x * x.longest);
        y.MoveTo((1 - position.y) * y.longest);
    }

    /// <summary>Scrolls smoothly until the rectangle, in the content's space, is visible.</summary>
    public void Reveal(Rect place) => MoveTo(place, offset);

    /// <summary>Scrolls smoothly to the offset closest to <paramref name="wanted"/> at which the rectangle is visible.</summary>
    private void MoveTo(Rect place, Vector2 wanted)
    {
        x.MoveTo(Math.Clamp(wanted.x, place.xMax - x.view, MathF.Max(place.xMax - x.view, place.x)));
        y.MoveTo(Math.Clamp(wanted.y, place.yMax - y.view, MathF.Max(place.yMax - y.view, place.y)));
    }

    /// <summary>Scrolls smoothly until a part of the content is visible.</summary>
    public void ScrollIntoView(WindowObject part) => Reveal(PlaceOf(part));

    /// <summary>
    /// Scrolls a part of the content to the middle, or as close to it as the content's ends allow. Also works just before the window opens.
    /// </summary>
    public void Center(WindowObject part, bool atOnce = false)
    {
        window?.FitToScreen();
        window?.UpdateLayout();
        var start = PlaceOf(part).center - new Vector2(x.view, y.view) / 2;
        x.MoveTo(start.x);
        y.MoveTo(start.y);
        if (!atOnce) return;
        x.JumpTo(start.x);
        y.JumpTo(start.y);
        middle = part;
        PlaceContent();
    }

    /// <summary>Keeps the same content in view after content of this height was added above it, even while scrolling.</summary>
    public void GrowAbove(float height)
    {
        y.Shift(height);
        PlaceContent();
    }

    /// <summary>Scrolls at once so that the part is visible and its centre is as close as possible to this point of the stage.</summary>
    internal void Keep(WindowObject part, Vector2 center)
    {
        window?.UpdateLayout();
        var place = PlaceOf(part);
        MoveTo(place, place.center - ToLocal(center));
        x.Finish();
        y.Finish();
        PlaceContent();
    }

    /// <summary>Keeps the centred part in the middle after all sizes have changed.</summary>
    internal void KeepMiddle()
    {
        if (middle is { isActiveInTree: true }) Center(middle, atOnce: true);
    }

    /// <summary>The direction in which to scroll to see a part; none if any of it is visible.</summary>
    public NavigationSide SideOf(WindowObject part)
    {
        var place = PlaceOf(part);
        return place.xMax <= x.offset ? NavigationSide.Left
            : place.x >= x.offset + x.view ? NavigationSide.Right
            : place.yMax <= y.offset ? NavigationSide.Up
            : place.y >= y.offset + y.view ? NavigationSide.Down
            : NavigationSide.None;
    }

    public override Vector2 Measure(Vector2 available)
        => Vector2.Min(new(available.x, MathF.Min(available.y, maxPreferredHeight)), content?.GetDesiredSize(Unbounded(available)) ?? Vector2.zero);

    /// <summary>Arranges the content. Content that is too long may be scaled down to fit.</summary>
    protected override void ArrangeParts()
    {
        if (settled.room == size)
        {
            ArrangeContent(settled.scale);
            if (contentSize == settled.content && !FindSeen().Except(settled.seen).Any()) return;
        }
        FitContent();
        settled = (size, content?.scale.y ?? 1, contentSize, FindSeen());
    }

    private void FitContent()
    {
        var usual = fitted.room == size ? fitted.scale : 1;
        ArrangeContent(usual);
        while (y.longest > 0 && usual > minScale)
        {
            usual = MathF.Max(minScale, usual - ShrinkStep);
            ArrangeContent(usual);
            fitted = (size, usual);
        }
        if (!vertical || content == null || y.longest <= 0) return;
        var seen = FindSeen();
        var least = BorderShare * WindowSystem.usualScale;
        var nearlyFits = shrinksToFit && y.longest < Nearly * y.view;
        for (var smaller = usual - ShrinkStep; smaller > least - ShrinkStep && IsTooLarge(); smaller -= ShrinkStep)
            ArrangeContent(MathF.Max(least, smaller));
        if (nearlyFits) fitted = (size, content.scale.y);

        bool IsTooLarge() => y.longest > 0 && (nearlyFits || Array.Exists(seen, LiesBelow));
    }

    /// <summary>The parts that must be visible without scrolling; empty if there is nothing to scroll.</summary>
    private WindowObject[] FindSeen() => !vertical || content == null || y.longest <= 0 ? []
        : [.. content.FindAllInChildren<WindowComponent>().Where(part => part.staysInView && part.isActiveInTree && MovesDown(part))];

    private bool LiesBelow(WindowObject part) => PlaceOf(part).yMax + Theme.smallGap > y.view;

    /// <summary>
    /// Whether this view scrolls the part vertically. A view that scrolls only horizontally may lie between this view and the part.
    /// </summary>
    private bool MovesDown(WindowObject part)
    {
        var holder = part.FindInParents<ScrollComponent>();
        while (holder is { vertical: false }) holder = holder.parent?.FindInParents<ScrollComponent>();
        return holder == this;
    }

    private void ArrangeContent(float scale)
    {
        var room = size / scale;
        var wanted = content?.GetDesiredSize(Unbounded(room)) ?? Vector2.zero;
        var width = room.x;
        if (vertical && (wanted.y - room.y) * scale > ScrollAxis.Rounding)
        {
            width -= barRoom;
            wanted = content!.GetDesiredSize(Unbounded(new(width, room.y)));
        }
        SetContentSize(new(horizontal ? wanted.x * scale : size.x, vertical ? wanted.y * scale : size.y));
        content?.scale = Vector2.one * scale;
        content?.Place(new(0, 0, MathF.Max(width, horizontal ? wanted.x : 0), MathF.Max(room.y, y.content / scale)), Align.Stretch, Align.Stretch);
        contentHome = (content?.position ?? default) * scale;
        PlaceContent();
    }

    protected void SetContentSize(Vector2 wanted)
    {
        (x.view, x.content) = (size.x, wanted.x);
        (y.view, y.content) = (size.y, wanted.y);
        if (!x.isMoving) x.JumpTo(x.offset);
        if (!y.isMoving) y.JumpTo(y.offset);
    }

    /// <summary>Moves the content to the scrolled position.</summary>
    protected virtual void PlaceContent()
    {
        if (content != null) content.position = contentHome - offset;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var before = offset;
        x.Step(Frame.UnscaledDeltaTime);
        y.Step(Frame.UnscaledDeltaTime);
        if (offset != before) middle = null;
        if (offset == lastOffset) return;
        lastOffset = offset;
        PlaceContent();
        Scrolled?.Invoke(normalizedPosition);
    }

    protected override void DrawChildren(Painter painter)
    {
        var isClipped = x.longest > 0 || y.longest > 0;
        if (isClipped) painter.PushClip(new(x.longest > 0 ? 0 : -Bleed, y.longest > 0 ? 0 : -Bleed,
            size.x + (x.longest > 0 ? 0 : 2 * Bleed), size.y + (y.longest > 0 ? 0 : 2 * Bleed)));
        DrawContent(painter);
        if (isClipped) painter.PopClip();
        ScrollBar.DrawBoth(painter, size, x, y);
    }

    protected virtual void DrawContent(Painter painter) => base.DrawChildren(painter);

    /// <summary>The area of a part in the content's space.</summary>
    protected Rect PlaceOf(WindowObject part)
    {
        var place = part.placeOnStage;
        var (first, last) = (ToLocal(place.position) + offset, ToLocal(place.position + place.size) + offset);
        return new(first.x, first.y, last.x - first.x, last.y - first.y);
    }

    private Vector2 Unbounded(Vector2 available) => new(
        horizontal ? float.PositiveInfinity : available.x, vertical ? float.PositiveInfinity : available.y);
}
