using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>
/// A tab with the quests of the day, the season, the week and events, for players who want to combine several of them in one battle. It doesn't
/// count available rewards, because the other tabs already do.
/// </summary>
internal sealed class AllQuestsComponent : QuestTabComponent
{
    private const float MinWidth = 400;

    private readonly List<QuestTasksComponent> all = [];

    /// <param name="guests">The tabs of other parts of the game, whose quests are shown here, too.</param>
    public AllQuestsComponent(ExtraQuestTabComponent[] guests) : base("Quests|All", "icon/scroll")
    {
        (layout, padding) = (new GridLayout(MinWidth, Theme.gap, 2), (Theme.gap, 12));
        AddColumn("Quests|Day", () => QuestTask.Find(QuestSlot.DAILY));
        AddColumn("Quests|Season", () => QuestTask.Find(QuestSlot.SEASON));
        AddColumn("Quests|Week", () => QuestTask.Find(QuestSlot.WEEKLY));
        foreach (var guest in guests) AddColumn(guest.title, guest.FindTasks);
    }

    public override bool isOpen
        => QuestsManager.matchesToOpen == 0 && SocialUtils.player.Knows(FeatureId.Season) && all.Exists(tasks => tasks.Count > 0);

    public override IEnumerable<RoadComponent.Reward> FindReady() => [];

    public override void Sort() => all.ForEach(tasks => tasks.Sort());

    public override void UpdateInfo()
    {
        foreach (var tasks in all)
        {
            tasks.UpdateInfo();
            ((WindowObject)tasks.parent!).active = tasks.Count > 0;
        }
    }
    private void AddColumn(LocalizationKey title, Func<QuestTask[]> find)
    {
        var column = Add(new Group { layout = LineLayout.Column(Theme.smallGap) });
        column.Add(new TextComponent { role = TextRole.Strong, maxLines = 1 }).SetText(title);
        all.Add(column.Add(new QuestTasksComponent(find, isFlat: true)));
    }
}
