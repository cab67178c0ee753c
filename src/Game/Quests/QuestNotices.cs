using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Notifications;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Tells for a moment which quests have moved, one after the other: after a match and at home, never in a match.</summary>
public sealed class QuestNotices() : FollowingManager<QuestNotices>(CallbackEventType.QuestsChanged)
{
    /// <summary>The most quests that are shown after one match. The page of quests shows all others.</summary>
    private const int Most = 3;

    /// <summary>Seconds after which nobody wants to hear any more what a match has moved: they do something else by now.</summary>
    private const float Patience = 20;

    private readonly Queue<QuestTO> waiting = [];
    private float waitedFor;

    /// <summary>Whether the player has heard what quests are, and those of the season. The news comes after the match that opens them.</summary>
    private static bool isIntroduced
        => !Array.Exists([FeatureId.Quests, FeatureId.Season], id => FeaturesManager.GetInfo(id) is { } feature && FeaturesManager.IsNew(feature));

    /// <summary>Finds the quests that have moved. Of several that ask for the same, one is enough.</summary>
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
        if (waitedFor > Patience || !isIntroduced) waiting.Clear();
        if (waiting.Count == 0 || !NotificationsManager.hasTimeForTrifles) return;
        var quest = waiting.Dequeue();
        if (profile.quests.GetSeenProgress(quest) != quest.progress) // else the player has looked at it meanwhile
            NotificationsManager.AddNew(new NotificationQuest(quest));
    }
}

/// <summary>A notice of a quest that has moved, and is counted up before the player's eyes.</summary>
public sealed class NotificationQuest(QuestTO quest) : NotificationBase
{
    /// <summary>It is so low that it has room above the sentence that says why a match has ended so.</summary>
    private readonly QuestProgressComponent progress = new QuestProgressComponent().Lower();

    /// <summary>Seconds in which the quest is counted up and can be read.</summary>
    public override float timeToRead => 2.6f;

    public override bool isTrifle => true;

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
