using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Library;

/// <summary>
/// An open book: a picture on its left page, words on the right one, and what leads on below them. In narrow windows the pages lie below each other.
/// </summary>
internal sealed class BookComponent : ModalComponent
{
    private const float Width = 1080, NarrowestPage = 330, SpineWidth = 26;

    /// <summary>The height of a page, as a part of the screen, so that it is mostly seen as a whole, and the most that it can be.</summary>
    private const float Height = 0.6f, MostHeight = 560;

    private static readonly Color leather = Color.Parse("#8c3f33");

    private readonly Group picture = new();
    private readonly ScrollComponent pages;

    public BookComponent(WindowObject words, WindowObject buttons) : base(Width, leather)
    {
        board.layout = LineLayout.Column(Theme.smallGap);
        var open = new Spread { layout = new GridLayout(NarrowestPage, 0, 2) };
        open.Add(AddPage(picture));
        open.Add(AddPage(words));
        pages = board.Add(new ScrollComponent(open).Grow());
        board.Add(buttons);
    }

    private static float pageHeight => MathF.Floor(MathF.Min(WindowSystem.screen.height * Height, MostHeight));

    /// <summary>Whether the last words of the article are in view.</summary>
    public bool isAtEnd => pages.contentSize.y <= pages.size.y + 1 || pages.normalizedPosition.y <= 0.01f;

    /// <summary>Shows another picture, and the pages from their beginning.</summary>
    public void Turn(WindowComponent content)
    {
        foreach (var old in picture.Children.OfType<WindowObject>().ToArray()) picture.RemovePart(old);
        picture.AddPart(content.MinHeight(pageHeight - 2 * Theme.panelPadding));
        pages.normalizedPosition = new(0, 1);
    }

    private static PanelComponent AddPage(WindowObject content)
    {
        var page = new PanelComponent().MinHeight(pageHeight).Padding(Theme.panelPadding);
        page.Add(content);
        return page;
    }

    /// <summary>Both pages, which sink into the spine between them.</summary>
    private sealed class Spread : WindowComponent
    {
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
