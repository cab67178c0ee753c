using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>Hands over what has come by itself, with a word of why. What waits is told and opened together, and counters climb only then.</summary>
public abstract class DropNews<T>() : FollowingManager<T>(CallbackEventType.CargoesChanged) where T : DropNews<T>, new()
{
    private readonly List<DropItemResponseTO> waiting = [];

    /// <summary>Whether it comes for this reason.</summary>
    protected abstract bool IsMine(DropItemResponseTO drop);

    /// <param name="onEnd">However the player leaves it.</param>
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
