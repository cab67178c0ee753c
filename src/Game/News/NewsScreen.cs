using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.News;

/// <summary>News about the game and the player's server, with one item open.</summary>
public sealed class NewsScreen : Container
{
    private const float MinColumnWidth = 440;

    private readonly NewsComponent general = new("News|Game"), community = new("News|Server");
    private readonly NewsItemComponent content = new();
    private NewsResponseItemTO? selected;
    private PanelComponent none = null!;

    private static NewsResponseItemTO[] news => NewsManager.instance.news;

    public override WindowObject? GetNavigationDefault() => FindInChildren<NewsListItemComponent>(item => item.isOpen);

    public override void OnInit()
    {
        base.OnInit();
        this.WhileShown(() => NewsManager.instance.Changed += Refresh, () => NewsManager.instance.Changed -= Refresh);
        Refresh();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        none = new EmptyPageComponent("waiting/soup", "News|None");
        ui.Page("News|Title", ui.Column(
            ui.Stack(ui.Columns(MinColumnWidth, content, ui.Column(community, general)), none),
            new SocialsComponent())).Back(new BackButtonComponent());
    }

    /// <summary>Refreshes the lists and the open item. At first, opens the latest unread item, or the latest one if all are read.</summary>
    private void Refresh()
    {
        var open = Array.Find(news, item => item.createTs == selected?.createTs) ?? Array.Find(news, item => !NewsManager.IsSeen(item))
            ?? news.FirstOrDefault();
        (content.active, none.active) = (open != null, open == null);
        if (open != null) Show(open);
        else ShowLists();
    }

    private void Select(NewsResponseItemTO item)
    {
        content.MinHeight(content.size.y); // keeps the height, because otherwise the layout of the page could change with a shorter item
        Show(item);
        content.motion.Appear();
        content.FindInParents<ScrollComponent>()?.MoveTo(new(0, 1));
    }

    private void Show(NewsResponseItemTO item)
    {
        selected = item;
        NewsManager.SetSeen(item);
        content.SetInfo(item);
        ShowLists();
    }

    private void ShowLists()
    {
        general.SetInfo([.. news.Where(item => !item.isCommunity)], selected, Select);
        community.SetInfo([.. news.Where(item => item.isCommunity)], selected, Select);
    }
}
