using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Profiles;

/// <summary>What the server last told of quests and gifts, and how much of it the player has seen.</summary>
public sealed class QuestsService : ProfileSection<QuestsResponseTO>
{
    private readonly Dictionary<int, int> seen = [];

    /// <summary>The quests of players who don't know the season yet.</summary>
    private QuestTO[] ofNewcomers = [];

    /// <summary>Whether the server has told anything yet.</summary>
    public bool IsValid { get; private set; }

    /// <summary>All quests that the player can know: those of the season come to light with it.</summary>
    public QuestTO[] quests => SocialUtils.player.Knows(FeatureId.Season) ? data.quests ?? [] : ofNewcomers;

    public DailyTO daily => data.daily ?? new();

    /// <summary>How many more quests of the season are open to players who have its pass.</summary>
    public int placesOfPass => data.settings is { } settings ? int.Min(settings.seasonSlotsPass - settings.seasonSlots, data.seasonQueueSize) : 0;

    /// <summary>How many quests the season has still to ask of the player.</summary>
    public int seasonQueueSize => data.settings is { seasonSlots: > 0 } ? data.seasonQueueSize : 0;

    public double secondsLeftForDaily => GetSeconds(data.secondsLeftForDaily);

    /// <summary>
    /// Seconds until new quests come. Each takes the place of one that was done, so there is nothing to wait for as long as none is done.
    /// </summary>
    public double secondsLeftForNextQuests
        => Array.Exists(quests, quest => quest is { slot: QuestSlot.DAILY, rewarded: true }) ? secondsLeftForDaily : 0;

    public double secondsLeftForSeason => GetSeconds(data.secondsLeftForSeason);

    /// <summary>Seconds until the season asks for something again; 0 as long as it does.</summary>
    public double secondsLeftForSeasonQuest => GetSeconds(data.nextSeasonQuestSecs);

    /// <summary>Seconds until the next gifts; 0 when they are there.</summary>
    public double secondsLeftForGifts => GetSeconds(daily.secs);

    /// <summary>How many quests the player can still exchange today for nothing.</summary>
    public long freeReplaces => data.freeReplaceLeftForSeason;

    /// <summary>What another quest instead of one costs: nothing for the first ones of a day.</summary>
    public CostTO[] replaceCost => freeReplaces > 0 ? [] : GetPrice(data.replacePrice);

    public CostTO[] rerollCost => GetPrice(data.rerollPrice);

    protected override IEnumerable<double> times
        => [data.secondsLeftForDaily, data.secondsLeftForSeason, data.nextSeasonQuestSecs, daily.secs];

    public override bool SetInfo(QuestsResponseTO? info)
    {
        var isNews = base.SetInfo(info);
        ofNewcomers = Array.FindAll(data.quests ?? [], quest => quest.slot is not (QuestSlot.SEASON or QuestSlot.COMPLEX));
        if (!IsValid) Array.ForEach(quests, quest => seen[quest.id] = quest.progress); // nobody knows what happened before
        IsValid = true;
        return isNews;
    }

    /// <summary>What the player has still to do with a card, if there is something.</summary>
    public QuestTO? GetQuestForSkill(int card) => Array.Find(quests, quest => quest.skillId == card && quest.progress < quest.maxProgress);

    /// <summary>How many rewards of quests wait.</summary>
    public int GetNotTakenQuestsCount() => quests.Count(quest => quest.IsReady());

    /// <summary>How many gifts of the day can be taken now.</summary>
    public int GetNotTakenGiftsCount() => secondsLeftForGifts > 0 ? 0 : (daily.items?.Length ?? 0) - daily.index;

    /// <summary>What matches have moved since the player last saw it.</summary>
    public QuestTO[] GetMoved() =>
    [
        .. quests.Where(quest => !quest.rewarded && quest.progress > GetSeenProgress(quest))
            .DistinctBy(quest => quest.slot == QuestSlot.COMPLEX ? 0 : quest.id) // all steps of a chain count the same: the next one is enough
            .Sort(),
    ];

    public int GetSeenProgress(QuestTO quest) => seen.GetValueOrDefault(quest.id);

    /// <returns>Whether the quest has moved since the player last saw it.</returns>
    public bool MarkAsSeen(QuestTO quest)
    {
        var isNews = GetSeenProgress(quest) != quest.progress;
        foreach (var part in quest.slot == QuestSlot.COMPLEX ? Array.FindAll(quests, step => step.slot == QuestSlot.COMPLEX) : [quest])
            seen[part.id] = part.progress;
        return isNews;
    }

    private static CostTO[] GetPrice(long gems) => [new() { currency = new(Currency.Gems, (int)gems) }];
}
