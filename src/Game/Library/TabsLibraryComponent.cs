using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using static VL2.Library.LibraryCategoryInfo;

namespace VL2.Library;

/// <summary>
/// The chapters of the library as tabs, with the articles of the selected one. If there are unread articles, an additional first tab lists them.
/// </summary>
internal sealed class TabsLibraryComponent : WindowComponent
{
    private const float MinListWidth = 160, NarrowTab = 150;

    private readonly ListComponent tabs = new() { template = () => new ButtonComponent(), layout = LineLayout.Row(Theme.smallGap) };
    private readonly ListComponent groups;
    private readonly ScrollComponent scroll;
    private LibraryCategoryInfo[] categories = [];

    /// <summary>The selected chapter; null for the unread articles.</summary>
    private LibraryCategoryInfo? selected;
    private bool hasUnread, wasNarrow;

    /// <param name="open">Opens an article of a group.</param>
    public TabsLibraryComponent(Action<SubCategory, int> open)
    {
        layout = LineLayout.Column(Theme.gap);
        Add(tabs);
        groups = new() { template = () => new LibrarySubCategoryComponent(open), layout = LineLayout.Column(Theme.gap) };
        // The list extends to the lower edge of the screen.
        scroll = Add(new ScrollComponent(groups) { maxPreferredHeight = MinListWidth }.Grow().Margin((0, 0, 0, -Theme.screenMargin)));
    }

    /// <summary>The article that is selected first when the player uses the keyboard or a gamepad.</summary>
    public WindowObject? first => groups.FindInChildren<LibrarySubCategoryItemComponent>();

    /// <summary>Whether the tabs are so narrow that only the selected one shows its title.</summary>
    private bool isNarrow => size.x > 0 && size.x / (categories.Length + 1) < NarrowTab;

    private int selectedTab => selected == null ? 0 : Array.IndexOf(categories, selected) + (hasUnread ? 1 : 0);

    /// <summary>Updates the tabs, their numbers of unread articles, and the list.</summary>
    public void UpdateAll()
    {
        categories = [.. LibraryArticles.all];
        hasUnread = categories.Any(category => category.CountUnread() > 0);
        if (!hasUnread) selected ??= categories[0];
        wasNarrow = isNarrow;
        tabs.BeginLoad();
        if (hasUnread) AddTab("Library|New", "icon/new", null);
        foreach (var category in categories) AddTab(category.title, category.iconResource, category);
        tabs.EndLoad();
        ShowArticles();

        void AddTab(LocalizationKey title, PictureId icon, LibraryCategoryInfo? category)
        {
            var tab = tabs.AddItem<ButtonComponent>();
            var isSelected = category == selected;
            tab.SetText(wasNarrow && !isSelected ? default : title);
            tab.SetIcon(icon);
            tab.SetCount(category?.CountUnread() ?? 0, BadgeKind.Info); // the additional tab that lists all unread articles has no number
            tab.kind = isSelected ? ButtonKind.Card : ButtonKind.Quiet;
            tab.label.role = TextRole.Badge;
            tab.Grow(isSelected ? 2 : 1);
            tab.SetCallback(() => Select(category));
        }
    }

    /// <summary>Switches to the previous or next tab.</summary>
    public void Step(int way)
    {
        if (selectedTab + way >= 0 && selectedTab + way < tabs.Count) tabs.GetItem<ButtonComponent>(selectedTab + way).OnClick();
    }

    protected override void ArrangeParts()
    {
        if (isNarrow != wasNarrow) UpdateAll(); // after a change of the window size
        base.ArrangeParts();
    }

    private void Select(LibraryCategoryInfo? category)
    {
        if (category == selected) return;
        selected = category;
        scroll.normalizedPosition = new(0, 1);
        UpdateAll();
        groups.motion.Appear();
    }

    private void ShowArticles()
    {
        var shown = selected != null ? Array.FindAll(selected.subCategories, group => Array.Exists(group.items, LibraryArticles.IsOpen))
            : [.. categories.SelectMany(category => category.subCategories).Where(group => Array.Exists(group.items, LibraryArticles.IsNew))];
        groups.Fill<LibrarySubCategoryComponent>(shown.Length, (group, index) => group.SetInfo(shown[index], drawUnreadOnly: selected == null));
    }
}
