using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Rewards;
using static VL2.Library.LibraryCategoryInfo;

namespace VL2.Library;

/// <summary>A panel with a group of articles.</summary>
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
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.panelPadding, Theme.gap, Theme.panelPadding, Theme.gap + 4));
        Add(header);
        Add(items);
    }

    public void SetInfo(SubCategory data, bool drawUnreadOnly)
    {
        header.SetText(data.keyCaption);
        var shown = data.items.Index()
            .Where(article => drawUnreadOnly ? LibraryArticles.IsNew(article.Item) : LibraryArticles.IsOpen(article.Item)).ToArray();
        items.Fill<LibrarySubCategoryItemComponent>(shown.Length, (item, row) => item.SetInfo(shown[row].Item, () => open(data, shown[row].Index)));
    }
}

/// <summary>The button that opens an article. It shows a ribbon if the article is unread, and an icon if the article still offers a reward.</summary>
internal sealed class LibrarySubCategoryItemComponent : ButtonComponent
{
    private const float PictureSize = 84, RibbonWidth = 18, RibbonLength = 34, RewardSize = 34;

    private readonly ImageComponent reward = new();
    private bool isUnread;

    public LibrarySubCategoryItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Bare, LineLayout.Row(Theme.smallGap), 4);
        icon.Size(PictureSize, PictureSize);
        (label.role, label.textAlign) = (TextRole.Strong, TextAlign.Left);
        label.Margin(0).Grow().Align(Align.Stretch, Align.Center);
        icon.Add(reward.Size(RewardSize, RewardSize).Align(Align.End, Align.End));
    }

    public void SetInfo(ArticleInfo data, Action callback)
    {
        isUnread = !LibraryArticles.IsRead(data);
        var waiting = PlacementsManager.Find(data.placement);
        reward.active = waiting != null;
        reward.purpose = waiting == null ? null : waiting.DescribeWithName;
        if (waiting != null) reward.picture = waiting.GetIcon();
        SetText(data.title);
        SetIcon(data.GetIconResource(IconSize.Normal));
        SetCallback(callback);
    }

    protected override void Draw(Painter painter)
    {
        if (isPointedAt) painter.Fill(rect, Theme.accent.WithAlpha(0.25f), Theme.slotRadius);
        painter.Fill(new(4, 4, PictureSize, PictureSize), Theme.land.WithAlpha(0.35f), PictureSize / 2);
        base.Draw(painter);
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (!isUnread) return;
        var left = PictureSize - RibbonWidth + 4;
        Vector2[] ribbon = [new(left, 0), new(left + RibbonWidth, 0), new(left + RibbonWidth, RibbonLength),
            new(left + RibbonWidth / 2, RibbonLength - 7), new(left, RibbonLength)];
        painter.Triangles([ribbon[0], ribbon[1], ribbon[3], ribbon[1], ribbon[2], ribbon[3], ribbon[0], ribbon[3], ribbon[4]],
            [.. Enumerable.Repeat(Theme.bad, 9)]);
        painter.Line([.. ribbon, ribbon[0]], Theme.outline, Theme.line / 2);
    }
}
