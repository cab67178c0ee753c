using Stage.Windows.Components;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>Hands over what has come by itself, with a word of why. What waits is told and opened together, and counters climb only then.</summary>
public abstract class DropNews<T>() : FollowingManager<T>(CallbackEventType.CargoesChanged) where T : DropNews<T>, new()
{
    private readonly List<DropItemResponseTO> waiting = [];

    /// <summary>Whether a drop has come for the reason that this class tells of.</summary>
    protected abstract bool IsMine(DropItemResponseTO drop);

    /// <param name="onEnd">Called when the player has left the news, however they do that.</param>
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

/// <summary>A window that says why something comes. However it is left, whoever has shown it hands the things over then.</summary>
public abstract class DropNewsScreen : InfoPopupScreen
{
    protected override bool alwaysEnds => true;

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Get<ImageComponent>()!.motion.Hop();
    }
}
