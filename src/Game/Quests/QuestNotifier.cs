using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Notifications;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Notifies the player about the progress of quests, one by one. The notifications appear only after a match and in the main menu.</summary>
public sealed class QuestNotifier() : ProfileObserver<QuestNotifier>(CallbackEventType.QuestsChanged)
{
    /// <summary>The most notifications that are queued at a time.</summary>
    private const int Most = 3;

    /// <summary>Seconds after which waiting notifications are dropped, because the player is doing something else by then.</summary>
    private const float MaxWait = 20;

    private readonly Queue<QuestTO> waiting = [];
    private float waitedFor;

    /// <summary>False while quests or the season are unlocked, but not introduced to the player yet.</summary>
    private static bool isIntroduced
        => !Array.Exists([FeatureId.Quests, FeatureId.Season], id => FeaturesManager.GetInfo(id) is { } feature && FeaturesManager.IsNew(feature));

    /// <summary>Queues the quests with new progress, but only one quest for each kind of task.</summary>
    protected override void Refresh()
    {
        waiting.Clear();
        waitedFor = 0;
        if (!FeaturesManager.IsAvailable(FeatureId.Quests)) return;
        foreach (var quest in profile.quests.GetMoved().DistinctBy(quest => quest.clientId).Take(Most)) waiting.Enqueue(quest);
    }

    public override void UpdateTick(float deltaTime)
    {
        waitedFor += deltaTime;
        if (waitedFor > MaxWait || !isIntroduced) waiting.Clear();
        if (waiting.Count == 0 || !NotificationsManager.allowsLowPriority) return;
        var quest = waiting.Dequeue();
        if (profile.quests.GetSeenProgress(quest) != quest.progress) // otherwise the player has already seen it
            NotificationsManager.AddNew(new NotificationQuest(quest));
    }
}

/// <summary>The notification of a quest's progress, which counts up.</summary>
public sealed class NotificationQuest(QuestTO quest) : NotificationBase
{
    private readonly LowQuestRowComponent progress = new();

    /// <summary>Seconds to count up and read the quest.</summary>
    public override float timeToRead => 2.6f;

    public override bool isLowPriority => true;

    public override WindowComponent CreateView(bool isInBattle)
    {
        progress.SetInfo(quest);
        var view = new Group { layout = LineLayout.Column(0) };
        view.Add(new TextComponent { role = TextRole.Small }).SetText("MainMenu|Quests");
        view.Add(progress);
        return view;
    }

    public override void OnShown() => progress.CountUp(isCounting: true);
}
