using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>The tab of the achievements. Each achievement has a dot for every level.</summary>
internal sealed class AchievementsComponent : QuestTabComponent
{
    private const float MinWidth = 400;

    private readonly ListComponent list = new()
    {
        template = () => new QuestTaskItemComponent(isFlat: true), layout = new GridLayout(MinWidth, Theme.smallGap, 2),
    };

    public AchievementsComponent() : base("Quests|Deeds", "icon/wreath")
    {
        padding = (Theme.gap, 12);
        Add(list);
    }

    public override bool isOpen => achievements.Length > 0;

    private static QuestTask[] achievements => Array.ConvertAll(MetaQuestsManager.GetData().GetQuestsByType(MetaQuestType.ACHIEVEMENT), QuestTask.Of);

    public override IEnumerable<RoadComponent.Reward> FindReady()
        => achievements.Where(achievement => achievement.quest.IsReady()).Select(achievement => achievement.reward);

    /// <summary>Shows all achievements in a fixed order, which makes them easier to find.</summary>
    public override void UpdateInfo()
    {
        var all = AchievementsComponent.achievements;
        list.Fill<QuestTaskItemComponent>(all.Length, (card, index) => card.SetInfo(all[index]));
    }
}
