using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>A chain of quests that all count the same: each wants more of it than the one before.</summary>
internal sealed class ComplexQuestTaskComponent : WindowComponent
{
    private const float BarHeight = 20;

    private readonly TextComponent header = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly ProgressComponent bar = new();
    private readonly ListComponent steps = new() { template = () => new ComplexQuestItemComponent() };

    public ComplexQuestTaskComponent()
    {
        layout = new LineLayout(true, 4);
        Add(header);
        var road = Add(new Group());
        road.Add(bar.Height(BarHeight).Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Start).Margin((0, (ComplexQuestItemComponent.RewardSize - BarHeight) / 2, 0, 0)));
        road.Add(steps);
    }

    /// <param name="quests">By their places.</param>
    public void SetInfo(QuestTO[] quests)
    {
        active = quests.Length > 0;
        if (!active) return;
        var next = Array.Find(quests, quest => !quest.IsComplete()) ?? quests[^1];
        header.SetQuest(next, next.progress);
        steps.layout = new GridLayout(0, 0, quests.Length);
        steps.Fill<ComplexQuestItemComponent>(quests.Length, (step, index) => step.SetInfo(quests[index]));
        bar.AnimateTo(GetPlace(quests));
        QuestsManager.GetService().MarkAsSeen(next);
    }

    /// <summary>How far along the bar the player has come. Each step stands in the middle of its part.</summary>
    private static float GetPlace(QuestTO[] quests)
    {
        var reached = quests.Count(quest => quest.IsComplete());
        if (reached == quests.Length) return 1;
        var from = reached == 0 ? 0 : quests[reached - 1].maxProgress;
        var share = (quests[reached].progress - from) / (float)(quests[reached].maxProgress - from);
        return (reached == 0 ? share / 2 : reached - 0.5f + share) / quests.Length;
    }
}
