using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Quests;

/// <summary>All that each day and the season ask of the player, and the gifts of the day.</summary>
public sealed class DailyQuestsComponent : WindowComponent
{
    private const float NarrowestBoard = 400;

    private readonly LoadingComponent loading;
    private readonly DailyChestsComponent dailyList = new();
    private readonly QuestTasksComponent dailyQuestsList = new(QuestSlot.DAILY), questsList = new(QuestSlot.SEASON);
    private readonly ComplexQuestTaskComponent complexQuestsList = new();
    private readonly AllDoneComponent allDone = new();
    private readonly ClosedQuestsComponent closed = new();
    private readonly Group day, season;
    private ButtonComponent? next;

    public DailyQuestsComponent()
    {
        day = Column(Header("Quests|Day", service => service.secondsLeftForDaily), dailyQuestsList, allDone);
        season = Column(Header("Quests|Season", service => service.secondsLeftForSeason), questsList, complexQuestsList);
        var boards = new Group { layout = new GridLayout(NarrowestBoard, Theme.gap, 2) };
        boards.Add(Board(Header("Quests|Gifts", service => service.secondsLeftForGifts), dailyList, day));
        boards.Add(Board(season, closed));
        loading = Add(new LoadingComponent(boards));
        this.Follow(Refresh, QuestsChanged, FeaturesChanged);
    }

    /// <summary>Asks the server. What is there stays in view meanwhile.</summary>
    public void Reload() => loading.Load(QuestsManager.RequestData, QuestsManager.GetService().IsValid);

    /// <summary>The player comes to look at it.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        dailyQuestsList.Sort();
        questsList.Sort();
        Refresh();
        Reload();
    }

    private void Refresh()
    {
        if (!isActiveInTree) return; // whatever changes now shall move when the player looks
        var isOpen = QuestsManager.matchesToOpen == 0;
        (day.active, season.active, closed.active) = (isOpen, isOpen, !isOpen);
        foreach (var board in FindAllDown<PanelComponent>().Where(panel => panel.kind == PanelKind.Wood)) board.Align(Stage.Windows.Align.Stretch, isOpen ? Stage.Windows.Align.Stretch : Stage.Windows.Align.Start);
        dailyList.UpdateInfo();
        if (isOpen) ShowQuests();
        else closed.UpdateInfo();
        MarkNext();
    }

    private void ShowQuests()
    {
        dailyQuestsList.UpdateInfo();
        questsList.UpdateInfo();
        complexQuestsList.SetInfo(QuestsManager.GetSeasonQuestsBySlots(QuestSlot.COMPLEX));
        allDone.UpdateInfo();
    }

    /// <summary>Only one thing is golden: the next to be taken. It hops when its turn comes.</summary>
    private void MarkNext()
    {
        ButtonComponent[] claims = [dailyList.take, .. FindAllDown<QuestTaskItemComponent>().Where(row => row.isReady)];
        var last = next;
        next = Array.Find(claims, claim => claim is { isActiveInTree: true, isVisible: true });
        foreach (var claim in claims) claim.kind = claim == next ? ButtonKind.Next : ButtonKind.Quiet;
        if (next != last) next?.motion.Hop();
    }

    private static Group Column(params WindowObject[] parts) => Fill(new Group(), parts);

    private static PanelComponent Board(params WindowObject[] parts) => Fill(new PanelComponent(PanelKind.Wood) { padding = Theme.gap }, parts);

    private static T Fill<T>(T column, WindowObject[] parts) where T : WindowObject
    {
        column.layout = new LineLayout(true, Theme.smallGap);
        foreach (var part in parts) column.Add(part);
        return column;
    }

    private static Group Header(LocalizationKey title, Func<QuestsService, double> getSeconds)
    {
        var header = new Group { layout = new LineLayout(false, Theme.gap) };
        header.Add(new TextComponent { role = TextRole.Heading, maxLines = 1, bestFit = true }.Grow()).SetText(title);
        header.Add(new CountdownComponent { role = TextRole.Small }.Align(Stage.Windows.Align.Center))
            .SetTime(() => getSeconds(QuestsManager.GetService()) is > 0 and var seconds ? seconds : -1, "Quests|NewIn");
        return header;
    }
}
