using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.MetaQuestsTO;

namespace VL2.Quests;

/// <summary>What the day or the week asks for. Each task brings suns or moons, and they lead along a road.</summary>
internal sealed class LiveActivityDailyComponent : PanelComponent
{
    private readonly MetaQuestType questType;
    private readonly RoadComponent road = new();
    private readonly MetaQuestsComponent questsList = new();
    private readonly TextComponent soonDescription = new() { role = TextRole.Body };

    /// <summary>All is done and taken. Until then nothing new comes, however long somebody waits.</summary>
    private bool isOver;

    public LiveActivityDailyComponent(MetaQuestType questType) : base(PanelKind.Wood)
    {
        this.questType = questType;
        (layout, padding) = (new LineLayout(true, Theme.smallGap), Theme.gap);
        var (title, tokens) = questType == MetaQuestType.WEEKLY
            ? ((LocalizationKey)"Tasks|Week", ResourceType.MetaQuestWeeklyTokens)
            : ("Tasks|Day", ResourceType.MetaQuestDailyTokens);
        var header = Add(new QuestsHeaderComponent(title, "Quests|NewIn", () => isOver ? MetaQuestsManager.GetData().GetSecondsLeft(questType) : 0));
        header.Add(new ResourceItemComponent()).SetInfo(tokens);
        foreach (var part in (WindowComponent[])[road, questsList, soonDescription]) Add(part);
    }

    public void Sort() => questsList.Sort();

    public void UpdateInfo()
    {
        var data = MetaQuestsManager.GetData().data;
        var (reached, path) = questType == MetaQuestType.WEEKLY ? (data.weeklyTokens, data.weeklyGloryPath) : (data.dailyTokens, data.dailyGloryPath);
        road.SetInfo([.. (path ?? []).Select(ToStep)], reached);
        var missing = questType == MetaQuestType.WEEKLY ? data.dailyQuestsToUnlockWeeklyQuest - data.dailyQuestsCompleted : 0;
        (questsList.active, soonDescription.active) = (missing <= 0, missing > 0);
        soonDescription.SetText("Tasks|WeekLocked", missing);
        questsList.UpdateInfo(questType);
        isOver = MetaQuestsManager.GetData().GetQuestsByType(questType) is { Length: > 0 } tasks
            && Array.TrueForAll(tasks, task => task.rewarded) && Array.TrueForAll(path ?? [], step => step.claimed);
    }

    private RoadComponent.Step ToStep(GloryPathStepTO step, int index)
        => new(step.tokens, new RoadComponent.Reward(step.cargo, step.claimed, source => MetaQuestsManager.TakeStep(source, questType, index)));
}
