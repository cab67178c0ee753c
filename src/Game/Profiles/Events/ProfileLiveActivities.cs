using VL2.ServerApi;
using static VL2.ServerApi.QuestContentItemTO;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Profiles;

/// <summary>Activities of a few days, with quests and a wheel.</summary>
public sealed class ProfileLiveActivities
{
    private Countdown time = new();

    public LiveActivityTO[] activities { get; private set; } = [];

    public void SetData(LiveActivityTOS data)
    {
        activities = data.liveActivityTOS ?? [];
        time = new(activities.SelectMany(activity => new double[] { activity.activeTsOffset, activity.endTsOffset, activity.destroyTsOffset })
            .Concat(activities.SelectMany(GetGroups).Select(group => (double)group.endTsOffset)));
    }

    public LiveActivityTO? GetActivity(long id) => Array.Find(activities, activity => activity.id == id);

    public LiveActivityState GetState(LiveActivityTO activity)
        => GetSeconds(activity.activeTsOffset) > 0 ? LiveActivityState.WaitingForStart
            : GetSeconds(activity.endTsOffset) > 0 ? LiveActivityState.Active
            : LiveActivityState.Ended;

    /// <summary>Until it begins, ends or disappears, whichever comes next.</summary>
    public long GetSecondsToNextState(LiveActivityTO activity) => GetState(activity) switch
    {
        LiveActivityState.WaitingForStart => GetSeconds(activity.activeTsOffset),
        LiveActivityState.Active => GetSeconds(activity.endTsOffset),
        _ => GetSeconds(activity.destroyTsOffset),
    };

    /// <summary>What is left of a time that came with the activities.</summary>
    public long GetSeconds(long seconds) => time.GetSeconds(seconds);

    public QuestItemTO? GetActivityQuestById(long questId)
        => activities.SelectMany(GetGroups).SelectMany(GetQuests).FirstOrDefault(quest => quest.id == questId);

    /// <summary>How many quests have a reward that can be taken.</summary>
    /// <param name="groupId">Below 0 for all groups.</param>
    public static int GetReadyCount(LiveActivityTO activity, int groupId = -1)
        => GetGroups(activity).Where(group => groupId < 0 || group.clientId == groupId).SelectMany(GetQuests)
            .Count(quest => !quest.rewarded && quest.progress >= quest.maxProgress);

    /// <summary>The first part of that kind. Null if the activity has none.</summary>
    public static T? GetContent<T>(LiveActivityTO activity) where T : LiveActivityContentItemBase
        => activity.contents?.Select(content => content.item).OfType<T>().FirstOrDefault();

    /// <summary>Tokens of the activity if there are enough, or else what can take their place.</summary>
    public static SpinPriceType ChoosePrice(RollCostTO roll, LocalUser player)
        => !player.CanSpend([roll.costTO ?? new()]) && roll.alternativeCostTO is { } other && player.CanSpend([other])
            ? SpinPriceType.ALTERNATIVE
            : SpinPriceType.DEFAULT;

    public Ticked UpdateTick(float deltaTime) => time.Tick(deltaTime);

    private static IEnumerable<QuestLiveActivityGroupTO> GetGroups(LiveActivityTO activity)
        => GetContent<QuestContentItemTO>(activity)?.groups ?? [];

    private static IEnumerable<QuestItemTO> GetQuests(QuestLiveActivityGroupTO group) => group.items ?? [];
}

public enum LiveActivityState
{
    WaitingForStart = 1,
    Active = 2,
    Ended = 3,
}
