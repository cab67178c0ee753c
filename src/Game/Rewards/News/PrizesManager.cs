using System.Collections;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Announces the end of contests and similar events, and claims the prizes from the server. After a failed claim, the manager waits for the next
/// login, because it would otherwise repeat the claim endlessly.
/// </summary>
public abstract class PrizesManager<T>(CallbackEventType change) : ProfileObserver<T>(change) where T : PrizesManager<T>, new()
{
    private bool isWaiting, hasFailed;

    /// <summary>The number of ended events whose prizes haven't been claimed.</summary>
    protected abstract int endCount { get; }

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        hasFailed = false;
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>Announces the end of an event and claims its prizes.</summary>
    /// <param name="onEnd">Must be called with whether the server has granted the prizes.</param>
    protected abstract void Announce(Action<bool> onEnd);

    protected override void Refresh()
    {
        if (isWaiting || hasFailed || endCount == 0) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Reward, Show);
    }

    private void Show()
    {
        var before = endCount;
        isWaiting = before > 0; // the prizes may have been claimed on another device
        if (isWaiting) Announce(hasWorked =>
        {
            (isWaiting, hasFailed) = (false, !hasWorked || endCount >= before);
            Refresh();
        });
    }
}
