using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>A few unfinished quests in the menu of an online match. Their progress includes the current match.</summary>
public sealed class QuestsInMatchComponent : ListComponent
{
    private const float MinWidth = 250;

    /// <summary>The greatest number of quests. It is small because players open the menu mainly for its buttons.</summary>
    private const int Most = 4;

    public QuestsInMatchComponent() => (template, layout) = (() => new ProgressComponent(), new GridLayout(MinWidth, Theme.smallGap, 2));

    /// <param name="cards">The ids of the player's cards in this match, in the order of their slots.</param>
    public void UpdateInfo(PlayerStatistic ofMatch, params int[] cards)
    {
        (QuestsResponseTO.QuestTO quest, int progress)[] open = QuestsManager.matchesToOpen > 0 ? []
            : [.. from quest in QuestsManager.GetQuests()
                where quest.slot is QuestSlot.DAILY or QuestSlot.SEASON or QuestSlot.COMPLEX && !quest.IsComplete()
                let gained = quest.skillId == 0 ? ofMatch.Sum(quest.counts) : CountCasts(ofMatch, Array.IndexOf(cards, quest.skillId))
                let progress = int.Min(quest.maxProgress, quest.progress + (int)gained)
                orderby quest.slot == QuestSlot.DAILY descending, progress / (float)quest.maxProgress descending
                select (quest, progress)];
        open = [.. open.DistinctBy(row => row.quest.slot == QuestSlot.COMPLEX ? 0 : row.quest.id) // only the next step of a chain
            .Take(Most)];
        active = open.Length > 0;
        Fill<ProgressComponent>(open.Length, (bar, index) => Show(bar, open[index].quest, open[index].progress));
    }

    private static float CountCasts(PlayerStatistic ofMatch, int slot) => slot < 0 ? 0 : ofMatch.Get(PlayerStatistic.Key.SkillSlot1 + (byte)slot);

    private static void Show(ProgressComponent bar, QuestsResponseTO.QuestTO quest, int progress)
    {
        bar.SetValue(progress / (float)quest.maxProgress);
        bar.label.SetQuest(quest, progress);
    }
}
