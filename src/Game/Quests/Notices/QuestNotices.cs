using Stage.Windows;
using VL2.Features;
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
    private QuestNoticeScreen? shown;

    /// <summary>Of those that ask for the same, one is enough.</summary>
    protected override void Refresh()
    {
        waiting.Clear();
        if (!FeaturesManager.IsAvailable(FeatureId.Quests)) return;
        foreach (var quest in profile.quests.GetMoved().DistinctBy(quest => quest.clientId).Take(Most)) waiting.Enqueue(quest);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (waiting.Count == 0 || shown is { IsDestroyed: false } || !QuestNoticeScreen.canCome) return;
        var quest = waiting.Dequeue();
        if (profile.quests.GetSeenProgress(quest) == quest.progress) return; // meanwhile the player has looked at it
        shown = WindowSystem.Show<QuestNoticeScreen>(notice => notice.OnParametersPass(quest));
    }
}
