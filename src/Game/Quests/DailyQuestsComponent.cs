using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Quests;

/// <summary>All quests: those of the day and those of the season.</summary>
public sealed class DailyQuestsComponent : WindowComponent
{
    private const float NarrowestBoard = 400;

    private readonly LoadingComponent loading;
    private readonly QuestTasksComponent dailyQuests = new(QuestSlot.DAILY), seasonQuests = new(QuestSlot.SEASON);

    public DailyQuestsComponent()
    {
        var boards = new Group { layout = new GridLayout(NarrowestBoard, Theme.gap, 2) };
        boards.Add(Board("Quests|Day", () => QuestsManager.GetService().secondsLeftForDaily, dailyQuests));
        boards.Add(Board("Quests|Season", () => QuestsManager.GetService().secondsLeftForSeason, seasonQuests));
        loading = Add(new LoadingComponent(boards));
        this.Follow(Refresh, QuestsChanged);
    }

    /// <summary>Asks the server. What is there stays in view meanwhile.</summary>
    public void Reload() => loading.Load(QuestsManager.RequestData, QuestsManager.GetService().IsValid);

    /// <summary>The player comes to look at it.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        dailyQuests.Sort();
        seasonQuests.Sort();
        Refresh();
        Reload();
    }

    private void Refresh()
    {
        if (!isActiveInTree) return; // what nobody sees now shall move when they look
        dailyQuests.UpdateInfo();
        seasonQuests.UpdateInfo();
        foreach (var (index, row) in FindAllDown<QuestTaskItemComponent>().Where(row => row is { isVisible: true, isReady: true }).Index())
            row.kind = index == 0 ? ButtonKind.Next : ButtonKind.Quiet;
    }

    private static PanelComponent Board(LocalizationKey title, Func<double> secondsLeft, params WindowObject[] parts)
    {
        var board = new PanelComponent(PanelKind.Wood) { layout = new LineLayout(true, Theme.smallGap), padding = Theme.gap };
        var header = board.Add(new Group { layout = new LineLayout(false, Theme.gap) });
        var text = header.Add(new TextComponent { role = TextRole.Heading, maxLines = 1, bestFit = true }.Grow());
        text.SetText(title);
        var time = header.Add(new CountdownComponent { role = TextRole.Small }.Align(Stage.Windows.Align.Center));
        time.SetTime(secondsLeft, "Quests|NewIn");
        foreach (var part in parts) board.Add(part);
        return board;
    }
}
