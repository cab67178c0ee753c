using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using static VL2.Library.LibraryCategoryInfo;

namespace VL2.Library;

/// <summary>A group of articles on a sheet of its own.</summary>
internal sealed class LibrarySubCategoryComponent : PanelComponent
{
    private const float ItemWidth = 250;

    private readonly Action<SubCategory, int> open;
    private readonly TextComponent header = new() { role = TextRole.Heading };
    private readonly ListComponent items = new()
    {
        template = () => new LibrarySubCategoryItemComponent(), layout = new GridLayout(ItemWidth, Theme.smallGap),
    };

    public LibrarySubCategoryComponent(Action<SubCategory, int> open)
    {
        this.open = open;
        (layout, padding) = (new LineLayout(true, Theme.smallGap), (Theme.panelPadding, Theme.gap, Theme.panelPadding, Theme.gap + 4));
        Add(header);
        Add(items);
    }

    public void SetInfo(SubCategory data, bool drawUnreadOnly)
    {
        header.SetText(data.keyCaption);
        var shown = data.items.Index().Where(article => !drawUnreadOnly || !Books.IsRead(article.Item)).ToArray();
        items.Fill<LibrarySubCategoryItemComponent>(shown.Length, (item, row) => item.SetInfo(shown[row].Item, () => open(data, shown[row].Index)));
    }
}
