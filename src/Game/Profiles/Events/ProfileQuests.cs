using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Profiles;

/// <summary>The server's latest data about quests and daily gifts, and which progress the player has already seen.</summary>
public sealed class ProfileQuests : ProfileSection<QuestsResponseTO>
{
    private readonly Dictionary<int, int> seen = [];

    /// <summary>The quests for players who haven't unlocked the season yet.</summary>
    private QuestTO[] ofNewcomers = [];

    /// <summary>Whether the server has sent the quests.</summary>
    public bool IsValid { get; private set; }

    /// <summary>The quests that the player can see. Quests of the season appear once the season is unlocked.</summary>
    public QuestTO[] quests => SocialUtils.player.features.IsOpen(FeatureId.Season) ? data.quests ?? [] : ofNewcomers;

    public DailyTO daily => data.daily ?? new();

    /// <summary>How many of the coming season quests open immediately with the season's pass.</summary>
    public int placesOfPass => data.settings is { } settings ? int.Min(settings.seasonSlotsPass - settings.seasonSlots, data.seasonQueueSize) : 0;

    /// <summary>How many season quests will still follow.</summary>
    public int seasonQueueSize => data.settings is { seasonSlots: > 0 } ? data.seasonQueueSize : 0;

    public double secondsLeftForDaily => GetSeconds(data.secondsLeftForDaily);

    /// <summary>Seconds until new daily quests replace those whose reward was claimed; 0 if there are none to replace.</summary>
    public double secondsLeftForNextQuests
        => Array.Exists(quests, quest => quest is { slot: QuestSlot.DAILY, rewarded: true }) ? secondsLeftForDaily : 0;

    public double secondsLeftForSeason => GetSeconds(data.secondsLeftForSeason);

    /// <summary>Seconds until the next season quest; 0 until the rewards of all current ones are claimed.</summary>
    public double secondsLeftForSeasonQuest => GetSeconds(data.nextSeasonQuestSecs);

    /// <summary>Seconds until the next gifts; 0 if they can be taken.</summary>
    public double secondsLeftForGifts => GetSeconds(daily.secs);

    /// <summary>How many quests the player can still replace today without paying.</summary>
    public long freeReplaces => data.freeReplaceLeftForSeason;

    /// <summary>The price to replace a quest. The first replacements of a day are free.</summary>
    public CostTO[] replaceCost => freeReplaces > 0 ? [] : GetPrice(data.replacePrice);

    public CostTO[] rerollCost => GetPrice(data.rerollPrice);

    protected override IEnumerable<double> times
        => [data.secondsLeftForDaily, data.secondsLeftForSeason, data.nextSeasonQuestSecs, daily.secs];

    public override bool SetInfo(QuestsResponseTO? info)
    {
        var hasChanged = base.SetInfo(info);
        ofNewcomers = Array.FindAll(data.quests ?? [], quest => quest.slot is not (QuestSlot.SEASON or QuestSlot.COMPLEX));
        if (!IsValid) Array.ForEach(quests, quest => seen[quest.id] = quest.progress); // progress from before the first answer counts as seen
        IsValid = true;
        return hasChanged;
    }

    /// <summary>Returns an unfinished quest that requires this card; null if there is none.</summary>
    public QuestTO? GetQuestForSkill(int card) => SocialUtils.player.IsToCome(FeatureId.Quests) ? null
        : Array.Find(quests, quest => quest.skillId == card && quest.progress < quest.maxProgress);

    /// <summary>How many quests have a reward to take.</summary>
    public int GetNotTakenQuestsCount() => quests.Count(quest => quest.IsReady());

    /// <summary>How many of today's gifts can be taken now.</summary>
    public int GetNotTakenGiftsCount() => secondsLeftForGifts > 0 ? 0 : (daily.items?.Length ?? 0) - daily.index;

    /// <summary>Returns the quests with progress that the player hasn't seen yet.</summary>
    public QuestTO[] GetMoved() =>
    [
        .. quests.Where(quest => !quest.rewarded && quest.progress > GetSeenProgress(quest))
            .DistinctBy(quest => quest.slot == QuestSlot.COMPLEX ? 0 : quest.id) // the steps of a chain progress together, so one is enough
            .Sort(),
    ];

    public int GetSeenProgress(QuestTO quest) => seen.GetValueOrDefault(quest.id);

    /// <returns>Whether there was new progress.</returns>
    public bool MarkAsSeen(QuestTO quest)
    {
        var hasChanged = GetSeenProgress(quest) != quest.progress;
        foreach (var part in quest.slot == QuestSlot.COMPLEX ? Array.FindAll(quests, step => step.slot == QuestSlot.COMPLEX) : [quest])
            seen[part.id] = part.progress;
        return hasChanged;
    }

    private static CostTO[] GetPrice(long gems) => [new() { currency = new(Currency.Gems, (int)gems) }];
}
