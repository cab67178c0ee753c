using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Campaign;
using VL2.Events;
using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Menu;

/// <summary>
/// The pages of the main menu, and the bar at the left to select them. The bar doesn't scroll with the page. The back key returns to the first page.
/// Each page keeps its state while another page is open.
/// </summary>
public sealed class MenuComponents : WindowComponent
{
    /// <summary>The number of places where new players see a red number at the same time.</summary>
    private const int MaxNumbers = 3;

    private readonly Pictures pictures;
    private readonly MenuTabBar bar = new();
    private readonly Group place = new();
    private readonly MenuTabComponent[] tabs;
    private readonly Dictionary<int, ScrollComponent> opened = [];
    private readonly BackButtonBehaviour back = new();

    /// <summary>Whether the current page had a button in the bar when it was opened. Some pages can also be opened before their time.</summary>
    private bool hadTab;

    public MenuComponents(Pictures pictures)
    {
        this.pictures = pictures;
        layout = LineLayout.Row(Theme.gap);
        Add(bar);
        Add(place.Grow());
        tabs = [.. MenuPage.all.Select(page => bar.Add(new MenuTabComponent(page)))];
        foreach (var tab in tabs) tab.SetCallback(() => Select(tab.page.tabIndex));
        back.callback = () => Select(HomeScreen.Play);
    }

    public int selectedIndex { get; private set; } = -1;

    /// <summary>Whether there are other pages than the first one.</summary>
    public bool hasSeveralPages => bar.active;

    private MenuTabComponent[] shown => Array.FindAll(tabs, tab => tab.active);

    /// <summary>The current page.</summary>
    public WindowComponent? page => scroll?.content as WindowComponent;

    public MenuPage? selected => Array.Find(MenuPage.all, page => page.tabIndex == selectedIndex);

    public ButtonComponent? selectedTab => Array.Find(tabs, tab => tab.page.tabIndex == selectedIndex);

    private ScrollComponent? scroll => opened.GetValueOrDefault(selectedIndex);

    /// <summary>
    /// The buttons for places with rewards, the most important place first. Some places have several buttons, for screens of different sizes.
    /// </summary>
    private ButtonComponent[][] rewardPlaces => field ??=
    [
        [.. FindAllInChildren<WaitingChestsComponent>()], [FindTab(HomeScreen.Quests)], [.. FindAllInChildren<EventButtonComponent>()],
        [FindTab(HomeScreen.Season)], [.. FindAllInChildren<CampaignButtonComponent>()], [FindTab(HomeScreen.Lore)],
        [FindTab(HomeScreen.Shop)],
    ];

    /// <summary>Raised with the new page when another page is selected.</summary>
    public event Action<WindowComponent>? onTabChange;

    public void Select(int tabIndex)
    {
        if (tabIndex == selectedIndex) return;
        var tab = FindTab(tabIndex);
        scroll?.SetVisible(false);
        (selectedIndex, hadTab) = (tabIndex, tab.active);
        if (scroll == null) opened[tabIndex] = place.AddPart(Hold(tab.page.open(pictures)));
        scroll!.SetVisible(true);
        page!.motion.Appear();
        foreach (var other in tabs) other.SetSelected(other == tab);
        if (window == WindowSystem.Current && WindowInput.Selected is not { isActiveInTree: true }) WindowInput.SelectFirst();
        onTabChange?.Invoke(page);
    }

    /// <summary>Returns the button of the page that belongs to a feature; null if the feature has no page.</summary>
    public ButtonComponent? FindTab(FeatureId feature) => Array.Find(tabs, tab => tab.page.feature == feature);

    /// <summary>Opens a page with a number key. The pages are numbered in the order of the bar.</summary>
    public bool OnNumber(Key key) => key is >= Key.Digit1 and <= Key.Digit9 && Press(shown, key - Key.Digit1);

    /// <summary>Opens a neighbouring page with the shoulder buttons of a gamepad.</summary>
    public bool OnShoulder(PadButton button)
        => button is PadButton.LeftShoulder or PadButton.RightShoulder
            && Press(shown, Array.FindIndex(shown, tab => tab.page.tabIndex == selectedIndex) + (button == PadButton.LeftShoulder ? -1 : 1));

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        back.Step(window);
        if (hadTab && selectedTab is { active: false }) Select(HomeScreen.Play); // the page has closed, together with the player's server
        bar.active = Array.Exists(tabs, tab => tab is { active: true, page.tabIndex: not HomeScreen.Play });
        LimitNumbers();
    }

    /// <summary>
    /// Shows new players only a few red numbers, so that they know where to go first. Other places with rewards have a dot until it is their turn.
    /// </summary>
    private void LimitNumbers()
    {
        var left = SocialUtils.player.knowsOffers ? int.MaxValue : MaxNumbers;
        foreach (var buttons in rewardPlaces)
        {
            foreach (var button in buttons) button.hidesCount = left <= 0;
            if (Array.Exists(buttons, button => button is { active: true, hasRewards: true })) left--;
        }
    }

    private MenuTabComponent FindTab(int tabIndex) => Array.Find(tabs, tab => tab.page.tabIndex == tabIndex)!;

    /// <summary>Puts a page into a scroll view that extends to the header, and to the right and lower edges of the screen.</summary>
    private static ScrollComponent Hold(WindowComponent page)
    {
        var edge = Theme.screenMargin;
        return new ScrollComponent(page.Margin((0, edge, edge, edge))) { maxPreferredHeight = 0, barRoom = 0, shrinksToFit = true }
            .Margin((0, -edge, -edge, -edge));
    }

    private bool Press(MenuTabComponent[] ways, int number)
    {
        if (number < 0 || number >= ways.Length) return false;
        if (ways[number].page.tabIndex != selectedIndex) Sound.Play(Theme.pressSound);
        Select(ways[number].page.tabIndex);
        return true;
    }
}

/// <summary>
/// The buttons of all pages in a column. On low screens they shrink, so that all stay visible. New players, who have only the first page, see none.
/// </summary>
internal sealed class MenuTabBar : WindowComponent
{
    public MenuTabBar() => layout = LineLayout.Column(Theme.smallGap);

    /// <summary>Requests no height of its own, so that the page determines the height.</summary>
    public override Vector2 Measure(Vector2 available) => base.Measure(available) with { y = 0 };
}

/// <summary>The button of a page in the main menu, with the number of rewards on the page.</summary>
internal sealed class MenuTabComponent : ButtonComponent
{
    private const float Width = 108, Height = 80;

    /// <summary>The minimum height of the picture. If the button is even lower, the picture and the text shrink together.</summary>
    private const float MinPictureSize = 24;

    /// <summary>Seconds between two updates of the number. Changes come in groups, and counting takes some time.</summary>
    private const double CountPause = 0.5;

    private readonly ITabCounter? counter;
    private readonly Group progress = new();
    private bool hasChanged;
    private double lastCount = double.NegativeInfinity;

    public MenuTabComponent(MenuPage page)
    {
        this.page = page;
        counter = page.counter?.Invoke();
        layout = LineLayout.Column(0, Align.Center);
        padding = (4, 4, 4, 10);
        label.Margin((1, 0)).role = TextRole.Badge;
        tutorialTag = $"{page.feature}";
        SetIcon(page.icon);
        SetText(page.title);
        if (!page.use.IsNone()) purpose = () => (page.title, page.use);
        icon.Grow().MinHeight(MinPictureSize).box.maximum = new(Theme.iconSize, Theme.iconSize);
        if (page.progress != null) progress.Add(page.progress());
        Add(progress);
        this.Width(Width).Grow();
        (box.minimum, box.maximum) = (default, new(Width, Height));
        // Any event can mean that the number has changed.
        if (counter != null) this.Follow(() => hasChanged = true, Enum.GetValues<CallbackEventType>());
        if (page.feature is { } feature) this.Follow(() => active = !SocialUtils.player.IsToCome(feature), CallbackEventType.FeaturesChanged);
    }

    public MenuPage page { get; }

    /// <summary>Whether the page was unlocked, and the player hasn't opened it yet.</summary>
    private bool isNew => page.feature is { } feature && FeaturesManager.IsNew(feature);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!hasChanged || Frame.RealTime < lastCount + CountPause) return;
        (hasChanged, lastCount) = (false, Frame.RealTime);
        SetCount(counter!.Count, hasNews: counter.HasNews || isNew);
    }

    /// <summary>On low screens, hides the player's progress, which the page itself also shows.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        progress.active = page.progress != null && !WindowSystem.isScreenLow;
        return base.Measure(available);
    }

    public void SetSelected(bool isSelected)
    {
        kind = isSelected ? ButtonKind.Card : ButtonKind.Quiet;
        if (!isSelected || counter == null) return;
        counter.Reset();
        hasChanged = true;
    }
}
