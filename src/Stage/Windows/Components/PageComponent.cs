using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>A full-screen page with a header and content. The content fills the space below the header and scrolls if needed.</summary>
public sealed class PageComponent : WindowComponent
{
    /// <summary>How far the header's panel extends beyond the top and the sides of the screen, to hide its edges there.</summary>
    private const float Hidden = 30;

    /// <summary>
    /// The maximum width of header and content. On a screen that spans several monitors, a button could otherwise be far from its description.
    /// </summary>
    private const float MaxContentWidth = 2200;

    private readonly PageHeader header = new();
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
        board.Add(header.MaxWidth(MaxContentWidth));
        Add(board.Margin((-Hidden, -Hidden, -Hidden, 0)).Padding((Hidden + Theme.screenMargin, Hidden + 8, Hidden + Theme.screenMargin, 16)));
        content.Margin(Theme.screenMargin).MaxWidth(MathF.Min(content.box.maximum.x, MaxContentWidth));
        Add(new ScrollComponent(content) { barRoom = 0, shrinksToFit = true }.Grow());
    }

    /// <summary>Draws the background of pages without a landscape of their own, at the given size; null for a plain colour.</summary>
    public static Action<Painter, Vector2>? drawDefaultLand { get; set; }

    public TextComponent title { get; }

    /// <summary>The areas that the page's parts cover. They are only known for pages with a landscape of their own.</summary>
    public CoveredAreas coveredAreas { get; } = new();

    public override bool isOpaque => true;

    /// <summary>Adds a button at the left of the header.</summary>
    public PageComponent Back(WindowObject button)
    {
        header.Insert(0, button);
        return this;
    }

    /// <summary>Adds a part at the right of the header, such as the player's resources.</summary>
    public PageComponent Corner(WindowObject part)
    {
        header.Add(part);
        return this;
    }

    /// <summary>Adds a landscape behind the content, instead of the default background.</summary>
    public PageComponent Land(Node picture)
    {
        land = Add(picture);
        return this;
    }

    /// <summary>Shows the title as a banner directly on the background, without the panel of the header.</summary>
    public PageComponent Banner()
    {
        (board.isPainted, title.role) = (false, TextRole.Banner);
        title.Margin((0, 0, Theme.smallGap, 0)); // for its wide outline
        content.Margin((Theme.screenMargin, 0, Theme.screenMargin, Theme.screenMargin));
        return this;
    }

    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        land?.size = size;
        if (land != null) coveredAreas.Find(this);
    }

    protected override void Draw(Painter painter)
    {
        if (land != null) return;
        if (drawDefaultLand == null) painter.Fill(rect, Theme.land);
        else drawDefaultLand(painter, size);
    }

    /// <summary>
    /// Draws the children in reverse order, so that the header is in front of the content, and the content in front of the landscape.
    /// </summary>
    protected override void DrawChildren(Painter painter)
    {
        for (var i = Children.Count - 1; i >= 0; i--) Children[i].DrawTree(painter);
    }
}

/// <summary>A row that shrinks to fit its width, but not below the size that it has at the normal interface scale.</summary>
internal sealed class PageHeader : WindowComponent
{
    public PageHeader() => layout = LineLayout.Row(Theme.gap);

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
