using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Menu;

/// <summary>The pages of the main menu, and the bar to choose one.</summary>
public sealed class MenuComponents : WindowComponent
{
    private const float BarWidth = 150;

    private readonly Pictures pictures;
    private readonly Group bar = new() { layout = new LineLayout(true, Theme.smallGap) }, place = new();
    private readonly Dictionary<int, WindowComponent> opened = [];

    public MenuComponents(Pictures pictures)
    {
        this.pictures = pictures;
        layout = new LineLayout(false, Theme.gap);
        Add(bar.Width(BarWidth));
        Add(place.Grow());
        foreach (var page in MenuPage.all) bar.Add(new Handle(page, this));
    }

    public int selectedIndex { get; private set; } = -1;

    /// <summary>The page that is shown.</summary>
    public WindowComponent? page => opened.GetValueOrDefault(selectedIndex);

    /// <summary>Hears which page is shown now.</summary>
    public event Action<WindowComponent>? onTabChange;

    public void Select(int tabIndex)
    {
        if (tabIndex == selectedIndex) return;
        page?.SetVisible(false);
        selectedIndex = tabIndex;
        if (page == null) opened[tabIndex] = place.AddPart(Array.Find(MenuPage.all, page => page.tabIndex == tabIndex)!.open(pictures));
        page!.SetVisible(true);
        page.motion.Appear();
        foreach (var handle in bar.Children.OfType<Handle>()) handle.Mark();
        onTabChange?.Invoke(page);
    }

    private sealed class Handle : ButtonComponent
    {
        private readonly MenuPage page;
        private readonly MenuComponents menu;

        public Handle(MenuPage page, MenuComponents menu)
        {
            (this.page, this.menu) = (page, menu);
            SetText(page.title);
            SetIcon(page.icon);
            SetCallback(() => menu.Select(page.tabIndex));
        }

        public void Mark() => kind = menu.selectedIndex == page.tabIndex ? ButtonKind.Card : ButtonKind.Quiet;
    }
}
