using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>
/// The quests of the day and of the season that aren't done, to be looked up during a match. All that the match has brought so far is added, and what
/// is nearly done comes first. The server counts it only at the match's end.
/// </summary>
public sealed class QuestsInMatchComponent : ListComponent
{
    private const float Narrowest = 250;

    public QuestsInMatchComponent() => (template, layout) = (() => new ProgressComponent(), new GridLayout(Narrowest, Theme.smallGap, 2));

    public void UpdateInfo(PlayerStatistic ofMatch)
    {
        (QuestsResponseTO.QuestTO quest, int progress)[] open = QuestsManager.matchesToOpen > 0 ? []
            : [.. from quest in QuestsManager.GetQuests()
                where quest.slot is QuestSlot.DAILY or QuestSlot.SEASON && !quest.IsComplete()
                let progress = int.Min(quest.maxProgress, quest.progress + (int)ofMatch.Sum(quest.counts))
                orderby progress / (float)quest.maxProgress descending
                select (quest, progress)];
        active = open.Length > 0;
        Fill<ProgressComponent>(open.Length, (bar, index) => Show(bar, open[index].quest, open[index].progress));
    }

    private static void Show(ProgressComponent bar, QuestsResponseTO.QuestTO quest, int progress)
    {
        bar.SetValue(progress / (float)quest.maxProgress);
        bar.label.SetQuest(quest, progress);
    }
}
