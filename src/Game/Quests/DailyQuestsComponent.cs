using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Quests;

/// <summary>All that the day and the season ask of the player, and the gifts of the day.</summary>
public sealed class DailyQuestsComponent : WindowComponent
{
    private const float NarrowestBoard = 400;

    private readonly LoadingComponent loading;
    private readonly DailyChestsComponent dailyList = new();
    private readonly QuestTasksComponent dailyQuestsList = new(QuestSlot.DAILY), questsList = new(QuestSlot.SEASON);
    private readonly ComplexQuestTaskComponent complexQuestsList = new();
    private readonly QuestsHeaderComponent seasonHeader = new("Quests|Season", "Quests|EndsIn", () => QuestsManager.GetService().secondsLeftForSeason);
    private readonly TextComponent seasonDone = new();
    private readonly AllDoneComponent allDone = new();
    private readonly ClosedQuestsComponent closed = new();
    private readonly Group day, season;
    private readonly NextClaim next = new();

    public DailyQuestsComponent()
    {
        day = Fill(new Group(), new QuestsHeaderComponent("Quests|Day", "Quests|NewIn", () => QuestsManager.GetService().secondsLeftForNextQuests), dailyQuestsList, allDone);
        season = Fill(new Group(), seasonHeader, seasonDone, questsList, complexQuestsList);
        seasonDone.SetText("Quests|SeasonDone");
        var boards = new Group { layout = new GridLayout(NarrowestBoard, Theme.gap, 2) };
        boards.Add(Board(new QuestsHeaderComponent("Quests|Gifts", "Quests|NewIn", () => QuestsManager.GetService().secondsLeftForGifts), dailyList, day));
        boards.Add(Board(season, closed));
        loading = Add(new LoadingComponent(boards));
        this.Follow(Refresh, QuestsChanged, FeaturesChanged);
    }

    /// <summary>The player comes to look at it. What is there stays in view until the server has answered.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        dailyQuestsList.Sort();
        questsList.Sort();
        Refresh();
        loading.Load(QuestsManager.RequestData);
    }

    /// <summary>As high as what hangs on it.</summary>
    private static PanelComponent Board(params WindowObject[] parts)
        => Fill(new PanelComponent(PanelKind.Wood) { padding = Theme.gap }, parts).Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Start);

    private static T Fill<T>(T column, params WindowObject[] parts) where T : WindowObject
    {
        column.layout = new LineLayout(true, Theme.smallGap);
        foreach (var part in parts) column.Add(part);
        return column;
    }

    private void Refresh()
    {
        if (!isActiveInTree) return; // whatever changes now shall move when the player looks
        if (QuestsManager.GetService().IsValid) loading.SetFilled();
        dailyList.UpdateInfo();
        var isOpen = QuestsManager.matchesToOpen == 0;
        (day.active, season.active, closed.active) = (isOpen, isOpen, !isOpen);
        if (isOpen) ShowQuests();
        else closed.UpdateInfo();
        next.Mark([dailyList.take, .. FindAllDown<QuestTaskItemComponent>().Where(row => row.isReady)]);
    }

    private void ShowQuests()
    {
        dailyQuestsList.UpdateInfo();
        allDone.UpdateInfo();
        questsList.UpdateInfo();
        seasonDone.active = questsList.Count == 0;
        complexQuestsList.SetInfo(QuestsManager.GetSeasonQuestsBySlots(QuestSlot.COMPLEX));
        var waiting = QuestsManager.GetService().seasonQueueSize;
        seasonHeader.note.active = waiting > 0;
        seasonHeader.note.SetText("Quests|Waiting", waiting);
    }
}
