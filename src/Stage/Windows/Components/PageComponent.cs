using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>
/// A whole screen: a header with a place for the back button, the title and a corner, and the content below. The content fills the rest of the
/// screen, and scrolls where it needs more.
/// </summary>
public sealed class PageComponent : WindowComponent
{
    /// <summary>How far the board of the header reaches beyond the screen, so that only its lower edge is seen.</summary>
    private const float Hidden = 30;

    /// <summary>
    /// The greatest width of header and content, which then lie in the middle. On several screens side by side a button would be a screen away from
    /// its name otherwise.
    /// </summary>
    private const float MostWidth = 2200;

    private readonly HeaderRow header = new();
    private readonly PanelComponent board;
    private readonly WindowObject content;
    private Node? land;

    public PageComponent(LocalizationKey key, WindowObject content)
    {
        (this.content, layout) = (content, LineLayout.Column(0));
        title = new TextComponent { role = TextRole.Title, maxLines = 1, bestFit = true }.Grow();
        title.SetText(key);
        header.Add(title);
        board = Add(new PanelComponent(PanelKind.Wood));
        board.Add(header.MaxWidth(MostWidth));
        Add(board.Margin((-Hidden, -Hidden, -Hidden, 0)).Padding((Hidden + Theme.screenMargin, Hidden + 8, Hidden + Theme.screenMargin, 16)));
        content.Margin(Theme.screenMargin).MaxWidth(MathF.Min(content.box.maximum.x, MostWidth));
        Add(new ScrollComponent(content) { barRoom = 0, makesFit = true }.Grow());
    }

    /// <summary>
    /// Draws what lies behind all pages that have no land of their own, in their size. The game says so once; until then there is plain land.
    /// </summary>
    public static Action<Painter, Vector2>? openLand { get; set; }

    public TextComponent title { get; }

    /// <summary>A land behind the page leaves out what they would hide.</summary>
    public PageBoards boards { get; } = new();

    public override bool isOpaque => true;

    /// <summary>Puts a button at the left of the header.</summary>
    public PageComponent Back(WindowObject button)
    {
        header.Insert(0, button);
        return this;
    }

    /// <summary>Puts a part at the right of the header: what the player owns, for example.</summary>
    public PageComponent Corner(WindowObject part)
    {
        header.Add(part);
        return this;
    }

    /// <summary>Puts a picture behind the content, in place of the open land of other pages.</summary>
    public PageComponent Land(Node picture)
    {
        land = Add(picture);
        return this;
    }

    /// <summary>Gives the page a header without a board: its title is seen first of all, right on the picture behind the page.</summary>
    public PageComponent Banner()
    {
        (board.isPainted, title.role) = (false, TextRole.Banner);
        title.Margin((0, 0, Theme.smallGap, 0)); // its outline is broad
        content.Margin((Theme.screenMargin, 0, Theme.screenMargin, Theme.screenMargin));
        return this;
    }

    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        land?.size = size;
        if (land != null) boards.Find(this);
    }

    protected override void Draw(Painter painter)
    {
        if (land != null) return;
        if (openLand == null) painter.Fill(rect, Theme.land);
        else openLand(painter, size);
    }

    /// <summary>The header last: it lies over what scrolls below it.</summary>
    protected override void DrawChildren(Painter painter)
    {
        for (var i = Children.Count - 1; i >= 0; i--) Children[i].DrawTree(painter);
    }
}

/// <summary>
/// A row that leaves its title its full size: where the interface is so large that there is no room for it, everything gets smaller.
/// </summary>
internal sealed class HeaderRow : WindowComponent
{
    public HeaderRow() => layout = LineLayout.Row(Theme.gap);

    public override Vector2 Measure(Vector2 available)
    {
        var fitting = FitInto(available.x);
        return fitting * Vector2.Max(base.Measure(available / fitting), new(0, Theme.buttonHeight));
    }

    public override void Arrange(Rect place)
    {
        var fitting = FitInto(place.width);
        scale = Vector2.one * fitting;
        base.Arrange(new(place.x, place.y, place.width / fitting, place.height / fitting));
    }

    private float FitInto(float width)
        => float.Clamp(width / base.Measure(Vector2.one * float.PositiveInfinity).x, WindowSystem.usualScale, 1);
}
