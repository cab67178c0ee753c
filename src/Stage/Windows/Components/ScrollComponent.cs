using KX;
using KX.Engine;
using Stage.Drawing;

namespace Stage.Windows.Components;

/// <summary>
/// Shows a part of something larger. It is moved by dragging, the wheel or code. Positions from 0 to 1 count as on a map: x from the left, y from the
/// bottom, so (0, 1) shows the beginning.
/// </summary>
public partial class ScrollComponent : WindowComponent
{
    /// <summary>Room for shadows and movement beside the direction in which it scrolls.</summary>
    private const float Bleed = 20;

    private const float ShrinkStep = 0.05f;

    /// <summary>Content that is longer than its room by less than this share of it nearly fits.</summary>
    private const float Nearly = 0.1f;

    /// <summary>How small content can get in which a way on or out has to be in view. What lies around it stays large.</summary>
    private const float BorderShare = 0.85f;

    private readonly bool horizontal;
    private readonly bool vertical;
    private readonly ScrollBar bar = new();
    private ScrollAxis x;
    private ScrollAxis y;
    private Vector2 lastOffset;
    private Vector2 contentHome;

    /// <summary>What was brought into the middle at once, until somebody scrolls.</summary>
    private WindowObject? middle;

    /// <summary>
    /// The scale of content that was made to fit, and the room for which that was. In the same room it stays as large, or all would move whenever a
    /// line of it comes or goes.
    /// </summary>
    private (Vector2 room, float scale) fitted;

    /// <summary>
    /// How the content was last placed, and for which parts that have to be seen. As long as it has the same size, and no other part has to be seen,
    /// it stays so: parts that look different in another width would begin a new layout whenever other scales are tried, and so for ever.
    /// </summary>
    private (Vector2 room, float scale, Vector2 content, WindowObject[] seen) settled = (default, 1, default, []);

    public ScrollComponent(WindowObject? content = null, bool horizontal = false, bool vertical = true)
    {
        (this.horizontal, this.vertical) = (horizontal, vertical);
        if (content != null) this.content = Add(content);
    }

    public WindowObject? content { get; }

    /// <summary>The most height it asks for. It still takes more where there is room, and scrolls where there is not.</summary>
    public float mostWanted { get; init; } = float.PositiveInfinity;

    /// <summary>Whether content that nearly fits is made a little smaller, so that nobody has to scroll for a few lines of pixels.</summary>
    public bool makesFit { get; init; }

    /// <summary>How small content gets that is too long, before it scrolls.</summary>
    public float leastScale { get; set; } = 1;

    /// <summary>Room kept free for the bar where it scrolls up and down.</summary>
    public float barRoom { get; set; } = ScrollBar.Width + 8;

    public Vector2 contentSize => new(x.content, y.content);

    /// <summary>How much of the content lies left of and above what can be seen.</summary>
    public Vector2 offset => new(x.offset, y.offset);

    /// <summary>The offset at the end of the content.</summary>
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

    /// <summary>Hears the position whenever it has changed.</summary>
    public event Action<Vector2>? Scrolled;

    /// <summary>Glides to a position.</summary>
    public void MoveTo(Vector2 position)
    {
        x.MoveTo(position.x * x.longest);
        y.MoveTo((1 - position.y) * y.longest);
    }

    /// <summary>Glides until the rectangle, in the space of the content, can be seen.</summary>
    public void Reveal(Rect place) => MoveTo(place, offset);

    /// <summary>Glides to an offset, or to the nearest one with which the rectangle can be seen.</summary>
    private void MoveTo(Rect place, Vector2 wanted)
    {
        x.MoveTo(Math.Clamp(wanted.x, place.xMax - x.view, MathF.Max(place.xMax - x.view, place.x)));
        y.MoveTo(Math.Clamp(wanted.y, place.yMax - y.view, MathF.Max(place.yMax - y.view, place.y)));
    }

    /// <summary>Glides until a part of the content can be seen.</summary>
    public void RevealPart(WindowObject part) => Reveal(PlaceOf(part));

    /// <summary>
    /// Brings a part of the content into the middle, as far as there is something on both sides of it. Also in a window that is only about to open.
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

    /// <summary>Goes on showing the same when so much has come above it, also while somebody scrolls.</summary>
    public void GrowAbove(float height)
    {
        y.Shift(height);
        PlaceContent();
    }

    /// <summary>Brings a part of the content at once to a place on the stage, or as near to it as it can be seen.</summary>
    internal void Keep(WindowObject part, Vector2 center)
    {
        window?.UpdateLayout();
        var place = PlaceOf(part);
        MoveTo(place, place.center - ToLocal(center));
        x.Rest();
        y.Rest();
        PlaceContent();
    }

    /// <summary>Keeps the same part in the middle when all parts have changed their size.</summary>
    internal void KeepMiddle()
    {
        if (middle is { isActiveInTree: true }) Center(middle, atOnce: true);
    }

    /// <summary>Where one has to scroll to see anything of a part; none while it is in view.</summary>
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
        => Vector2.Min(new(available.x, MathF.Min(available.y, mostWanted)), content?.Want(Unbounded(available)) ?? Vector2.zero);

    /// <summary>
    /// Where something would lie below that has to stay in view, such as a way on or out, everything gets as much smaller as that needs. So does what
    /// nearly fits.
    /// </summary>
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
        while (y.longest > 0 && usual > leastScale)
        {
            usual = MathF.Max(leastScale, usual - ShrinkStep);
            ArrangeContent(usual);
            fitted = (size, usual);
        }
        if (!vertical || content == null || y.longest <= 0) return;
        var seen = FindSeen();
        var least = BorderShare * WindowSystem.usualScale;
        var nearlyFits = makesFit && y.longest < Nearly * y.view;
        for (var smaller = usual - ShrinkStep; smaller > least - ShrinkStep && IsTooLarge(); smaller -= ShrinkStep)
            ArrangeContent(MathF.Max(least, smaller));
        if (nearlyFits) fitted = (size, content.scale.y);

        bool IsTooLarge() => y.longest > 0 && (nearlyFits || Array.Exists(seen, LiesBelow));
    }

    /// <summary>The parts that have to be seen without scrolling, if there is anything to scroll.</summary>
    private WindowObject[] FindSeen() => !vertical || content == null || y.longest <= 0 ? []
        : [.. content.FindAllDown<WindowComponent>().Where(part => part.staysInView && part.isActiveInTree && MovesDown(part))];

    private bool LiesBelow(WindowObject part) => PlaceOf(part).yMax + Theme.smallGap > y.view;

    /// <summary>Whether this is what moves a part up and down. Around the part something else may move it sideways.</summary>
    private bool MovesDown(WindowObject part)
    {
        var holder = part.FindUp<ScrollComponent>();
        while (holder is { vertical: false }) holder = holder.parent?.FindUp<ScrollComponent>();
        return holder == this;
    }

    private void ArrangeContent(float scale)
    {
        var room = size / scale;
        var wanted = content?.Want(Unbounded(room)) ?? Vector2.zero;
        var width = room.x;
        if (vertical && (wanted.y - room.y) * scale > ScrollAxis.Rounding)
        {
            width -= barRoom;
            wanted = content!.Want(Unbounded(new(width, room.y)));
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

    /// <summary>Moves the content to where it was scrolled.</summary>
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

    /// <summary>The place of a part in the space of the content.</summary>
    protected Rect PlaceOf(WindowObject part)
    {
        var place = part.placeOnStage;
        var (first, last) = (ToLocal(place.position) + offset, ToLocal(place.position + place.size) + offset);
        return new(first.x, first.y, last.x - first.x, last.y - first.y);
    }

    private Vector2 Unbounded(Vector2 available) => new(
        horizontal ? float.PositiveInfinity : available.x, vertical ? float.PositiveInfinity : available.y);
}
