using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Menu;

/// <summary>
/// The pages of the main menu, and a bar at their left to choose one, which stays while a page scrolls. The back key leads to the first of them. A
/// page stays as it was left.
/// </summary>
public sealed class MenuComponents : WindowComponent
{
    private readonly Pictures pictures;
    private readonly HandleBar bar = new();
    private readonly Group place = new();
    private readonly MenuHandle[] handles;
    private readonly Dictionary<int, ScrollComponent> opened = [];
    private readonly BackButtonBehaviour back = new();

    public MenuComponents(Pictures pictures)
    {
        this.pictures = pictures;
        layout = LineLayout.Row(Theme.gap);
        Add(bar);
        Add(place.Grow());
        handles = [.. MenuPage.all.Select(page => bar.Add(new MenuHandle(page)))];
        foreach (var handle in handles) handle.SetCallback(() => Lead(handle));
        back.callback = () => Select(HomeScreen.Play);
    }

    public int selectedIndex { get; private set; } = -1;

    private MenuHandle[] shown => Array.FindAll(handles, handle => handle.active);

    private MenuHandle[] open => Array.FindAll(handles, handle => handle.active && !handle.isLocked);

    /// <summary>The page that is shown.</summary>
    public WindowComponent? page => scroll?.content as WindowComponent;

    public MenuPage? selected => Array.Find(MenuPage.all, page => page.tabIndex == selectedIndex);

    public ButtonComponent? selectedHandle => Array.Find(handles, handle => handle.page.tabIndex == selectedIndex);

    private ScrollComponent? scroll => opened.GetValueOrDefault(selectedIndex);

    /// <summary>Raised with the page that is shown now.</summary>
    public event Action<WindowComponent>? onTabChange;

    public void Select(int tabIndex)
    {
        if (tabIndex == selectedIndex) return;
        var handle = Array.Find(handles, handle => handle.page.tabIndex == tabIndex)!;
        scroll?.SetVisible(false);
        selectedIndex = tabIndex;
        if (scroll == null) opened[tabIndex] = place.AddPart(Hold(handle.page.open(pictures)));
        scroll!.SetVisible(true);
        page!.motion.Appear();
        foreach (var other in handles) other.SetSelected(other == handle);
        if (window == WindowSystem.Current && WindowInput.Selected is not { isActiveInTree: true }) WindowInput.SelectFirst();
        onTabChange?.Invoke(page);
    }

    /// <summary>The way to a part of the game, if that has a page.</summary>
    public ButtonComponent? FindHandle(FeatureId feature) => Array.Find(handles, handle => handle.page.feature == feature);

    /// <summary>Opens a page by its number, in the order of the bar.</summary>
    public bool OnNumber(Key key) => key is >= Key.Digit1 and <= Key.Digit9 && Press(shown, key - Key.Digit1);

    /// <summary>Opens a neighbouring page by the shoulders of a gamepad.</summary>
    public bool OnShoulder(PadButton button)
        => button is PadButton.LeftShoulder or PadButton.RightShoulder
            && Press(open, Array.FindIndex(open, handle => handle.page.tabIndex == selectedIndex) + (button == PadButton.LeftShoulder ? -1 : 1));

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        back.Step(window);
    }

    /// <summary>Holds a page. If it scrolls, it does so up to the edges of the screen.</summary>
    private static ScrollComponent Hold(WindowComponent page)
    {
        var edge = Theme.screenMargin;
        return new ScrollComponent(page.Margin((0, edge, edge, edge))) { mostWanted = 0, barRoom = 0, makesFit = true }
            .Margin((0, -edge, -edge, -edge));
    }

    private bool Press(MenuHandle[] ways, int number)
    {
        if (number < 0 || number >= ways.Length) return false;
        if (ways[number].page.tabIndex != selectedIndex) Sound.Play(Theme.pressSound);
        Lead(ways[number]);
        return true;
    }

    private void Lead(MenuHandle handle)
    {
        if (handle.isLocked) handle.ExplainLock();
        else Select(handle.page.tabIndex);
    }
}

/// <summary>The handles of all pages, one below the other. Where there is little height they get lower, so that all of them stay in view.</summary>
internal sealed class HandleBar : WindowComponent
{
    public HandleBar() => layout = LineLayout.Column(Theme.smallGap);

    /// <summary>Asks for no height, and takes what the page has.</summary>
    public override Vector2 Measure(Vector2 available) => base.Measure(available) with { y = 0 };
}

/// <summary>Leads to a page of the main menu, and counts what waits for the player there.</summary>
internal sealed class MenuHandle : ButtonComponent
{
    private const float Width = 108, Height = 80;

    /// <summary>How small the picture gets before the words get smaller, too.</summary>
    private const float LeastPicture = 24;

    /// <summary>Seconds between two counts. Changes come in heaps, and looking at all that is sold takes a moment.</summary>
    private const double CountPause = 0.5;

    private readonly ITabCounter? counter;
    private readonly Group progress = new();
    private bool hasChanged;
    private double lastCount = double.NegativeInfinity;

    public MenuHandle(MenuPage page)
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
        icon.Grow().MinHeight(LeastPicture).box.maximum = new(Theme.iconSize, Theme.iconSize);
        if (page.progress != null) progress.Add(page.progress());
        Add(progress);
        this.Width(Width).Grow();
        (box.minimum, box.maximum) = (default, new(Width, Height));
        // The number also follows the seconds that are shown, since some things only wait for their time.
        if (counter != null) this.Follow(() => hasChanged = true, Enum.GetValues<CallbackEventType>());
        if (page.waitsUnseen) this.Follow(() => active = !isToCome, CallbackEventType.FeaturesChanged);
        if (page.waitsLocked) this.Follow(() => icon.look = isLocked ? Look.Grey : Look.Normal, CallbackEventType.FeaturesChanged);
    }

    public MenuPage page { get; }

    public bool isLocked => page.waitsLocked && isToCome;

    private bool isToCome
        => page.feature is { } id && FeaturesManager.GetInfo(id) is { } feature && SocialUtils.player.features.GetMatchesLeft(feature) > 0;

    /// <summary>Says after how many battles the page opens.</summary>
    public void ExplainLock() => FeaturesManager.ExplainLocked(FeaturesManager.GetInfo(page.feature!.Value)!, this);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!hasChanged || Frame.RealTime < lastCount + CountPause) return;
        (hasChanged, lastCount) = (false, Frame.RealTime);
        SetCount(counter!.Count);
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (isLocked) FeatureButtonComponent.DrawLock(painter, size.x);
    }

    /// <summary>Where there is no height for all of it, the page itself tells how far the player has come.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        progress.active = page.progress != null && !WindowSystem.isLow;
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
