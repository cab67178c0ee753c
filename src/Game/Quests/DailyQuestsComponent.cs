using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Components;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Quests;

/// <summary>The page of quests and achievements. The village elder at the top hands out the available rewards of all tabs, one by one.</summary>
public sealed class DailyQuestsComponent : WindowComponent
{
    /// <summary>If the page is narrower than this, the text of each tab is below its icon instead of beside it.</summary>
    private const float WidthForRows = 800;

    private readonly LoadingComponent loading;
    private readonly VillageElderComponent elder = new();
    private readonly LockedQuestsComponent locked = new();
    private readonly TabsComponent tabs = new();
    private readonly QuestTabComponent[] sheets = CreateSheets();

    /// <summary>The titles of the tabs, which share one font size.</summary>
    private readonly SharedFontSize titles = new();

    public DailyQuestsComponent()
    {
        var page = new Group { layout = LineLayout.Column(0) };
        page.Add(elder);
        page.Add(locked.Margin((0, 0, 0, Theme.gap)));
        page.Add(tabs);
        foreach (var tab in sheets) tabs.Tab(tab.title, tab, tab.sign);
        for (var i = 0; i < sheets.Length; i++) tabs.GetHandle(i).label.sharedFontSize = titles;
        loading = Add(new LoadingComponent(page));
        this.Follow(Refresh, QuestsChanged, MetaQuestsChanged, ChallengesChanged, FeaturesChanged, FreeUsesChanged, PremiumChanged);
    }

    /// <summary>Selects the tab with the quests of an event, and scrolls to these quests.</summary>
    public void Lead(int number)
    {
        foreach (var (index, tab) in sheets.Index())
        {
            if ((tab as ExtraQuestTabComponent)?.Find(number) is not { } quests) continue;
            tabs.Select(index);
            window!.UpdateLayout();
            FindInParents<ScrollComponent>()!.ScrollIntoView(quests); // scrolls, because other events' quests can come first
        }
    }

    public override Vector2 Measure(Vector2 available)
    {
        var isNarrow = available.x < WidthForRows;
        var (edge, gap) = isNarrow ? (0, 0) : (12, 4); // (12, 4) are the usual values of buttons
        for (var i = 0; i < sheets.Length; i++)
        {
            var handle = tabs.GetHandle(i);
            (handle.layout, handle.padding) = (new LineLayout(isNarrow, gap, Align.Center), handle.padding with { left = edge, right = edge });
        }
        return base.Measure(available);
    }

    private static QuestTabComponent[] CreateSheets()
    {
        ExtraQuestTabComponent[] guests = [.. ExtraQuestTabComponent.CreateAll()];
        return
        [
            new DailyQuestTabComponent(), new WeeklyQuestTabComponent(), new SeasonQuestTabComponent(), .. guests, new AchievementsComponent(),
            new AllQuestsComponent(guests),
        ];
    }

    /// <summary>Loads the quests when the page is opened. Old data stays visible until the answer arrives.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        foreach (var tab in sheets) tab.Sort();
        Refresh();
        loading.Load(answer => QuestsManager.RequestData(hasQuests => MetaQuestsManager.RequestData(hasTasks => answer(hasQuests && hasTasks))));
    }

    private void Refresh()
    {
        if (!isActiveInTree) return; // when the page is opened, it shows the changes with animations
        if (QuestsManager.GetService().IsValid && MetaQuestsManager.GetData().isKnown) loading.SetFilled();
        var wasClosed = locked.active;
        locked.active = QuestsManager.matchesToOpen > 0 && !SocialUtils.player.NeverOpens(FeatureId.Quests);
        if (locked.active) locked.UpdateInfo();
        List<RoadComponent.Reward> ready = [];
        for (var i = 0; i < sheets.Length; i++)
        {
            sheets[i].UpdateInfo();
            var handle = tabs.GetHandle(i);
            handle.active = sheets[i].isOpen;
            var waiting = sheets[i].isOpen ? sheets[i].FindReady().ToArray() : [];
            handle.SetCount(waiting.Length);
            ready.AddRange(waiting);
        }
        tabs.active = Array.Exists(sheets, tab => tab.isOpen);
        if (locked.active != wasClosed || !sheets[tabs.selectedIndex].isOpen)
            tabs.SetWithoutNotify(int.Max(0, Array.FindIndex(sheets, tab => tab.isOpen)));
        elder.UpdateInfo(ready);
    }
}
