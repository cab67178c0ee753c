using VL2.Features;
using VL2.Notifications;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Tells for a moment which quests have moved, one after the other: after a match and at home, never in a match.</summary>
public sealed class QuestNotices() : FollowingManager<QuestNotices>(CallbackEventType.QuestsChanged)
{
    /// <summary>After one match. The page of quests shows all others.</summary>
    private const int Most = 3;

    private readonly Queue<QuestTO> waiting = [];

    /// <summary>Of those that ask for the same, one is enough.</summary>
    protected override void Refresh()
    {
        waiting.Clear();
        if (!FeaturesManager.IsAvailable(FeatureId.Quests)) return;
        foreach (var quest in profile.quests.GetMoved().DistinctBy(quest => quest.clientId).Take(Most)) waiting.Enqueue(quest);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (waiting.Count == 0 || !NotificationsManager.hasTimeForTrifles) return;
        var quest = waiting.Dequeue();
        if (profile.quests.GetSeenProgress(quest) != quest.progress) // else the player has looked at it meanwhile
            NotificationsManager.AddNew(new NotificationQuest(quest));
    }
}
