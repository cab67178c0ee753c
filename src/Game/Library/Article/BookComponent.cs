using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Library;

/// <summary>
/// An open book with a picture on the left page, text on the right page, and buttons below. In narrow windows, the text is below the picture.
/// </summary>
internal sealed class BookComponent : ModalComponent
{
    private const float Width = 1080, MinPageWidth = 330, SpineWidth = 26;

    /// <summary>The minimum height of a page: this share of the screen's height, but at most <see cref="MaxHeight"/>.</summary>
    private const float Height = 0.6f, MaxHeight = 560;

    private static readonly Color leather = Color.Parse("#8c3f33");

    private readonly Group picture = new();
    private readonly ScrollComponent pages;

    public BookComponent(WindowObject words, WindowObject buttons) : base(Width, leather)
    {
        board.layout = LineLayout.Column(Theme.smallGap);
        var open = new Spread(KeepPictureInView) { layout = new GridLayout(MinPageWidth, 0, 2) };
        open.Add(AddPage(picture));
        open.Add(AddPage(words));
        pages = board.Add(new ScrollComponent(open).Grow());
        pages.Scrolled += _ => KeepPictureInView();
        board.Add(buttons);
    }

    private static float pageHeight => MathF.Floor(MathF.Min(WindowSystem.screen.height * Height, MaxHeight));

    /// <summary>Whether the end of the article is visible.</summary>
    public bool isAtEnd => pages.contentSize.y <= pages.size.y + 1 || pages.normalizedPosition.y <= 0.01f;

    /// <summary>Shows another picture, and scrolls to the beginning.</summary>
    public void Turn(WindowComponent content)
    {
        foreach (var old in picture.Children.OfType<WindowObject>().ToArray()) picture.RemovePart(old);
        picture.AddPart(content);
        pages.normalizedPosition = new(0, 1);
    }

    /// <summary>
    /// Makes the picture as high as the visible part of its page, or higher if its content needs that. While the player scrolls a longer text, the
    /// picture moves along and stays visible.
    /// </summary>
    private void KeepPictureInView()
    {
        var page = (WindowObject)picture.parent!;
        var bounds = page.padding.Inside(new(0, 0, page.size.x, page.size.y));
        var seen = pages.size.y - page.padding.size.y;
        var height = MathF.Min(bounds.height, MathF.Max(seen, picture.Measure(new(bounds.width, float.PositiveInfinity)).y));
        var way = MathF.Min(pages.offset.y - (height - seen), bounds.height - height);
        picture.Arrange(bounds with { y = bounds.y + MathF.Max(0, way), height = height });
    }

    private static PanelComponent AddPage(WindowObject content)
    {
        var page = new PanelComponent().MinHeight(pageHeight).Padding(Theme.panelPadding);
        page.Add(content);
        return page;
    }

    /// <summary>Both pages, with a shadow at the spine between them.</summary>
    private sealed class Spread(Action onArranged) : WindowComponent
    {
        protected override void ArrangeParts()
        {
            base.ArrangeParts();
            onArranged();
        }

        protected override void DrawOver(Painter painter)
        {
            base.DrawOver(painter);
            if (Children is not [WindowObject left, WindowObject right] || left.position.x == right.position.x) return;
            var dark = Theme.outline.WithAlpha(0.35f);
            var none = dark.WithAlpha(0);
            var middle = right.position.x;
            foreach (var end in new[] { middle - SpineWidth, middle + SpineWidth })
                painter.Triangles([new(middle, 6), new(middle, size.y - 8), new(end, 6), new(middle, size.y - 8), new(end, size.y - 8), new(end, 6)],
                    [dark, dark, none, dark, none, none]);
        }
    }
}
