using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Landscapes;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Events;

/// <summary>The window of an event, with its description, its remaining time and all its pages.</summary>
public sealed class CustomEventScreen : Container
{
    private static readonly ResourceEffectItem[] money = [ResourceType.Gold, ResourceType.Gems];

    private readonly EventBannerComponent banner = new();
    private readonly ResourcesPanelModule counters = new();
    private readonly EventLand land = new();
    private int number;
    private bool isContinuing;
    private EventPagesComponent pages = null!;
    private PageComponent page = null!;

    /// <summary>Opens the window of an event. Does nothing if the event doesn't exist.</summary>
    /// <param name="goesOn">Whether the player continues after a battle of the event. The window then always opens at its first page.</param>
    public static void Open(int number, bool goesOn = false)
    {
        if (CurrentEvent.Find(number) != null) WindowSystem.Show<CustomEventScreen>(screen => screen.OnParametersPass(number, goesOn));
    }

    public void OnParametersPass(int number, bool isContinuing) => (this.number, this.isContinuing) = (number, isContinuing);

    public override bool allowsUrgentPopups => true;

    protected override string analyticsName => $"{base.analyticsName} {CurrentEvent.Find(number)?.rules.name}";

    /// <summary>
    /// The button that is selected first: the main button of the current page, otherwise the page's tab, otherwise any button that costs nothing.
    /// </summary>
    public override WindowObject? GetNavigationDefault()
        => pages.FindInChildren<ButtonComponent>(
                button => button is { kind: ButtonKind.Next, interactable: true, isVisible: true, isActiveInTree: true })
            ?? banner.tabs.FindInChildren<ButtonComponent>(tab => tab is { kind: ButtonKind.Card, isActiveInTree: true })
            ?? pages.FindInChildren<ButtonComponent>(
                button => button is { isPaid: false, interactable: true, isVisible: true, isActiveInTree: true });

    public override void OnInit()
    {
        base.OnInit();
        FeaturesManager.MarkAsKnown(FeatureId.Events);
        this.Follow(Refresh, CallbackEventType.ChallengesChanged);
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        PopupQueue.ShowNext();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        pages = new(banner.tabs) { opensAtRewards = !isContinuing };
        page = ui.Page(default, ui.Column(banner, pages.Grow())).Banner().Land(land).Back(new BackButtonComponent()).Corner(counters);
        pages.LayoutChanged += () => land.KeepClearOf(page);
    }

    private void Refresh()
    {
        if (CurrentEvent.Find(number) is not { } current)
        {
            if (!pages.isBusy) Hide();
            return;
        }
        ProfileChallenges.SetSeasonWatched(current.progress, SocialUtils.player.binDataRaw);
        page.title.SetText(current.title);
        land.picture = current.picture;
        counters.SetInfo([.. FindCounters(current.rules), .. money]);
        banner.SetInfo(current, ShowOther);
        pages.SetInfo(current);
    }

    /// <summary>The event's own points and tokens, if the player can spend them.</summary>
    private IEnumerable<ResourceEffectItem> FindCounters(ChallengeItemTO rules)
    {
        if (rules.graph != null) yield return new(ResourceType.ChallengePoints, number);
        if (rules.tokensForVictory > 0 || Array.Exists(rules.goods ?? [], goods => Array.Exists(goods.price!, part => part.eventTokens != null)))
            yield return new(ResourceType.ChallengeTokens, number);
    }

    /// <summary>Switches to another event, as if it had been opened from the main menu.</summary>
    private void ShowOther(int number)
    {
        this.number = number;
        ReportOpened();
        pages.Clear();
        pages.opensAtRewards = true;
        Refresh();
        pages.motion.Appear();
    }
}
