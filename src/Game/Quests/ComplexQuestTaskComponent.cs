using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>A chain of quests that all count the same: each wants more of it than the one before.</summary>
internal sealed class ComplexQuestTaskComponent : WindowComponent
{
    private readonly TextComponent header = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly RoadComponent road = new();

    public ComplexQuestTaskComponent()
    {
        layout = new LineLayout(true, 4);
        Add(header);
        Add(road);
    }

    /// <param name="quests">By their places.</param>
    public void SetInfo(QuestTO[] quests)
    {
        active = quests.Length > 0;
        if (!active) return;
        var next = Array.Find(quests, quest => !quest.IsComplete()) ?? quests[^1];
        header.SetQuest(next, next.progress);
        road.SetInfo(Array.ConvertAll(quests, ToStep), next.progress);
        QuestsManager.GetService().MarkAsSeen(next);
    }

    private static RoadComponent.Step ToStep(QuestTO quest)
        => new(quest.maxProgress, new RoadComponent.Reward(quest.cargo, quest.rewarded, source => QuestsManager.TakeQuest(source, quest.id)));
}
