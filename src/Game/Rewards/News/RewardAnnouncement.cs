using Stage.Windows.Components;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>
/// Explains why rewards were granted, and then shows them. Rewards that arrive before the announcement is shown are announced together. Counters
/// exclude the rewards until the player has closed the announcement.
/// </summary>
public abstract class RewardAnnouncement<T>() : ProfileObserver<T>(CallbackEventType.CargoesChanged) where T : RewardAnnouncement<T>, new()
{
    private readonly List<DropItemResponseTO> waiting = [];

    /// <summary>Whether this class announces the drop.</summary>
    protected abstract bool IsMine(DropItemResponseTO drop);

    /// <param name="onEnd">Must be called when the player has closed the announcement, no matter how.</param>
    protected abstract void Explain(DropItemResponseTO[] drops, Action onEnd);

    protected override void Refresh()
    {
        var news = profile.drops.FindAll(IsMine);
        if (news.Count == 0) return;
        profile.drops.RemoveAll(news.Contains);
        Count(news, Counters.Keep);
        if (waiting.Count == 0) PopupQueue.Add(PopupQueue.Urgency.Credit, Show);
        waiting.AddRange(news);
    }

    private void Show()
    {
        DropItemResponseTO[] drops = [.. waiting];
        waiting.Clear();
        Explain(drops, () =>
        {
            NetworkManager.ConfirmNews(drops);
            Count(drops, Counters.Give);
            ChestsManager.OpenChestCustom(drops);
        });
    }

    private static void Count(IEnumerable<DropItemResponseTO> drops, Action<ResourceEffectItem, int> count)
    {
        foreach (var entry in DropEntry.Of(drops))
            if (entry.isPlain) count(CraftManager.GetCounter(entry.cargo), entry.count);
    }
}

/// <summary>A window that explains why rewards were granted. The rewards are shown when it closes, no matter how the player closes it.</summary>
public abstract class RewardAnnouncementScreen : InfoPopupScreen
{
    protected override bool alwaysEnds => true;

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Get<ImageComponent>()!.motion.Hop();
    }
}
