using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Seasons;
using VL2.ServerApi;
using VL2.Shop.Boons;
using VL2.UI;

namespace VL2.Quests;

/// <summary>The tab of the daily quests. Once the rewards of all these quests are claimed, the player can buy new ones.</summary>
internal sealed class DailyQuestTabComponent : QuestRoadTabComponent
{
    private readonly BuyDailyQuestsComponent buyQuests = new();
    private readonly ExtraQuestSlotsComponent extraSlots = new(() => BoonScreen.Open(new PremiumBoon()));

    public DailyQuestTabComponent() : base(QuestSlot.DAILY, "Quests|Day", "icon/day-token", "Quests|Suns", ResourceType.MetaQuestDailyTokens)
    {
        Describe("Quests|DayText", "Quests|NewIn", () => QuestsManager.GetService().secondsLeftForNextQuests);
        head.Add(extraSlots.Align(Align.Center));
        body.Add(buyQuests.Grow());
    }

    public override void UpdateInfo()
    {
        var quests = QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY);
        var isDone = quests.Length > 0 && Array.TrueForAll(quests, quest => quest.rewarded);
        if (isDone && !buyQuests.active) ClearQuests();
        buyQuests.active = isDone;
        base.UpdateInfo();
        buyQuests.UpdateInfo();
        extraSlots.Offer(!SocialUtils.player.isNewcomer && new PremiumBoon().isOffered ? SocialUtils.player.premium.dailyQuests : 0);
    }

    protected override (RoadComponent.Step[], int) FindRoad()
        => (MetaQuestsManager.GetRoad(MetaQuestType.DAILY), MetaQuestsManager.GetData().data.dailyTokens);

    /// <summary>
    /// Replaces the completed quests with an offer of new ones. The height stays the same, so that the reward road below doesn't move.
    /// </summary>
    private void ClearQuests()
    {
        var height = body.size.y;
        Sort();
        body.MinHeight(height);
        buyQuests.motion.Appear();
    }
}

/// <summary>Offers new daily quests for a price, after the rewards of all current ones are claimed.</summary>
internal sealed class BuyDailyQuestsComponent : WindowComponent
{
    private readonly CostButtonComponent more = new();

    public BuyDailyQuestsComponent()
    {
        layout = LineLayout.Column(Theme.gap, Align.Center);
        Add(new TextComponent { role = TextRole.Strong, textAlign = TextAlign.Center }).SetText("Quests|AllDone");
        Add(more.Align(Align.Center)).SetText("Quests|More");
        more.SetCallback(() => QuestsManager.RerollAllQuests(more));
        (more.goods, more.what) = ([], "Quests|MoreToday"); // asks for confirmation if the press may have been meant for the last quest
    }

    public void UpdateInfo()
    {
        var price = QuestsManager.GetService().rerollCost;
        more.SetInfo(price);
        more.active = !GameResourcesManager.IsTooEarly(price);
    }
}

/// <summary>The tab of the weekly quests, which are unlocked by completing daily ones.</summary>
internal sealed class WeeklyQuestTabComponent : QuestRoadTabComponent
{
    private readonly TextComponent words = new() { role = TextRole.Body };
    private readonly ProgressComponent toOpen = new();

    public WeeklyQuestTabComponent() : base(QuestSlot.WEEKLY, "Quests|Week", "icon/week-token", "Quests|Moons", ResourceType.MetaQuestWeeklyTokens)
    {
        Describe("Quests|WeekText", "Quests|NewIn", () => MetaQuestsManager.GetData().GetSecondsLeft(MetaQuestType.WEEKLY));
        body.Add(words);
        body.Add(toOpen).label.role = TextRole.Badge;
    }

    public override bool isOpen => base.isOpen && SocialUtils.player.knowsAchievements;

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

    protected override (RoadComponent.Step[], int) FindRoad()
        => (MetaQuestsManager.GetRoad(MetaQuestType.WEEKLY), MetaQuestsManager.GetData().data.weeklyTokens);
}

/// <summary>The tab of the season's quests, whose road counts victories.</summary>
internal sealed class SeasonQuestTabComponent : QuestRoadTabComponent
{
    private readonly TextComponent done = new() { role = TextRole.Body };
    private readonly CountdownComponent next = new() { role = TextRole.Body };
    private readonly ExtraQuestSlotsComponent extraSlots = new(() =>
    {
        HomeScreen.current?.Open(HomeScreen.Season);
        WindowSystem.Show<SeasonPassScreen>();
    });

    public SeasonQuestTabComponent() : base(QuestSlot.SEASON, "Quests|Season", "icon/sword", "Quests|SeasonWins")
    {
        Describe("Quests|SeasonText", "Quests|EndsIn", () => QuestsManager.GetService().secondsLeftForSeason);
        head.Add(extraSlots.Align(Align.Center));
        body.Add(done).SetText("Quests|SeasonDone");
        body.Add(next).SetTime(() => QuestsManager.GetService().secondsLeftForSeasonQuest is > 0 and var seconds ? seconds : -1, "Quests|NewIn");
    }

    public override bool isOpen => base.isOpen && FeaturesManager.IsAvailable(FeatureId.Season);

    public override void UpdateInfo()
    {
        base.UpdateInfo();
        done.active = isEmpty;
        var waiting = QuestsManager.GetService().seasonQueueSize;
        about.SetText(waiting > 0 ? "Quests|SeasonToCome" : "Quests|SeasonText", waiting);
        next.active = QuestsManager.GetService().secondsLeftForSeasonQuest > 0;
        var isOffered = !SocialUtils.player.season.hasPass && FeaturesManager.IsAvailable(FeatureId.Season);
        extraSlots.Offer(isOffered ? QuestsManager.GetService().placesOfPass : 0);
        if (QuestsManager.GetSeasonQuestsBySlots(QuestSlot.COMPLEX) is [var step, ..]) QuestsManager.GetService().MarkAsSeen(step);
    }

    protected override (RoadComponent.Step[], int) FindRoad()
    {
        var wins = QuestsManager.GetSeasonQuestsBySlots(QuestSlot.COMPLEX);
        return ([.. wins.Select(quest => new RoadComponent.Step(quest.maxProgress,
            new RoadComponent.Reward([.. quest.things.Take(1), .. QuestTask.Of(quest).rewards.Where(reward => reward != quest.cargo)], quest.rewarded,
                source => QuestsManager.TakeQuest(source, quest.id))))], wins.Select(quest => quest.progress).DefaultIfEmpty().Max());
    }
}

/// <summary>Shows how many more quests the player can have at the same time after a purchase. A press opens the page for this purchase.</summary>
internal sealed class ExtraQuestSlotsComponent : ButtonComponent
{
    private const float Height = 33, LockSize = 22;

    public ExtraQuestSlotsComponent(Action onPress)
    {
        (padding, box.minimum) = ((4, 0, 4, 6), new(0, Height));
        SetIcon("icon/lock");
        icon.Size(LockSize, LockSize);
        label.Margin(0).role = TextRole.Badge;
        SetCallback(onPress);
    }

    public void Offer(int count)
    {
        active = count > 0;
        SetText("Quests|MoreAtOnce", count);
    }
}
