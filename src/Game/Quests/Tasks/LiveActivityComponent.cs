using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Quests;

/// <summary>The page of tasks: those of the day and of the week with their roads, and below them what takes longer.</summary>
public sealed class LiveActivityComponent : WindowComponent
{
    private const float NarrowestBoard = 400;

    private readonly LoadingComponent loading;
    private readonly LiveActivityDailyComponent day = new(MetaQuestType.DAILY), week = new(MetaQuestType.WEEKLY);
    private readonly MetaQuestsComponent achievements = new() { layout = new GridLayout(NarrowestBoard, Theme.smallGap, 2) };
    private readonly Group page = new() { layout = new LineLayout(true, Theme.gap) };
    private readonly PanelComponent closed = new(PanelKind.Wood) { padding = Theme.gap };
    private readonly ClosedQuestsComponent reason = new();
    private readonly NextClaim next = new();

    public LiveActivityComponent()
    {
        var boards = page.Add(new Group { layout = new GridLayout(NarrowestBoard, Theme.gap, 2) });
        boards.Add(day);
        boards.Add(week);
        var deeds = page.Add(new PanelComponent(PanelKind.Wood) { layout = new LineLayout(true, Theme.smallGap), padding = Theme.gap });
        deeds.Add(new TextComponent { role = TextRole.Heading }).SetText("Tasks|Achievements");
        deeds.Add(achievements);
        closed.Add(reason);
        var content = new Group();
        content.Add(page);
        content.Add(closed.Align(Stage.Windows.Align.Center, Stage.Windows.Align.Start));
        loading = Add(new LoadingComponent(content));
        this.Follow(Refresh, CallbackEventType.MetaQuestsChanged, CallbackEventType.FeaturesChanged);
    }

    /// <summary>The player comes to look at it.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        day.Sort();
        week.Sort();
        achievements.Sort();
        Refresh();
        loading.Load(MetaQuestsManager.RequestData);
    }

    private void Refresh()
    {
        if (!isActiveInTree) return; // whatever changes now shall move when the player looks
        if (MetaQuestsManager.GetData().isKnown) loading.SetFilled();
        closed.active = QuestsManager.matchesToOpen > 0;
        page.active = !closed.active;
        if (closed.active) reason.UpdateInfo();
        day.UpdateInfo();
        week.UpdateInfo();
        achievements.UpdateInfo(MetaQuestType.ACHIEVEMENT);
        next.Mark(FindAllDown<QuestTaskItemComponent>().Where(row => row.isReady));
    }
}
