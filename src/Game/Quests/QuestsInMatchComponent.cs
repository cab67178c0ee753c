using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>
/// What the day still asks for, to look it up during a match, with all that the match has brought so far. The server counts that at its end.
/// </summary>
public sealed class QuestsInMatchComponent : ListComponent
{
    public QuestsInMatchComponent() => (template, layout) = (() => new ProgressComponent(), new LineLayout(true, Theme.smallGap));

    public void UpdateInfo(PlayerStatistic ofMatch)
    {
        var quests = QuestsManager.matchesToOpen > 0 ? []
            : Array.FindAll(QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY), quest => !quest.IsComplete());
        active = quests.Length > 0;
        Fill<ProgressComponent>(quests.Length, (bar, index) => Show(bar, quests[index], ofMatch));
    }

    private static void Show(ProgressComponent bar, QuestsResponseTO.QuestTO quest, PlayerStatistic ofMatch)
    {
        var progress = int.Min(quest.maxProgress, quest.progress + (int)ofMatch.Sum(quest.counts));
        bar.SetValue(progress / (float)quest.maxProgress);
        bar.label.role = TextRole.Badge;
        bar.label.SetQuest(quest, progress);
    }
}
