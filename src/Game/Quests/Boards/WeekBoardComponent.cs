using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>The week asks for nothing until somebody has done some of what days ask for.</summary>
internal sealed class WeekBoardComponent : QuestBoardComponent
{
    private readonly TextComponent words = new() { role = TextRole.Body };
    private readonly ProgressComponent toOpen = new();

    public WeekBoardComponent() : base(QuestSlot.WEEKLY, new("Quests|Week", "Quests|NewIn", GetSecondsLeft), "icon/week-token",
        ResourceType.MetaQuestWeeklyTokens)
    {
        body.Add(words);
        body.Add(toOpen).label.role = TextRole.Badge;
    }

    public override void UpdateInfo()
    {
        base.UpdateInfo();
        var data = MetaQuestsManager.GetData().data;
        var (done, needed) = (data.dailyQuestsCompleted, int.Max(1, data.dailyQuestsToUnlockWeeklyQuest));
        words.active = isEmpty;
        toOpen.active = isEmpty && done < needed;
        words.SetText(toOpen.active ? "Quests|WeekLocked" : "Quests|WeekDone");
        toOpen.SetValue((float)done / needed);
        toOpen.label.SetValue($"{done} / {needed}");
    }

    protected override void ShowRoad(RoadComponent road)
        => road.SetInfo(MetaQuestsManager.GetRoad(MetaQuestType.WEEKLY), MetaQuestsManager.GetData().data.weeklyTokens);

    private static double GetSecondsLeft() => MetaQuestsManager.GetData().GetSecondsLeft(MetaQuestType.WEEKLY);
}
