using System.Collections;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Tells players at home that something has ended, and hands them its prizes, which wait at the server until then. When a server doesn't hand them
/// over, or still names as many ends as before, the next ones wait until the player signs in again: it could go on without end.
/// </summary>
public abstract class PrizesManager<T>(CallbackEventType change) : FollowingManager<T>(change) where T : PrizesManager<T>, new()
{
    private bool isWaiting, hasFailed;

    /// <summary>The number of ends of which the player hasn't heard.</summary>
    protected abstract int endCount { get; }

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        hasFailed = false;
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>Tells of the end, and claims its prizes.</summary>
    /// <param name="onEnd">Hears whether the server has handed them over.</param>
    protected abstract void Tell(Action<bool> onEnd);

    protected override void Refresh()
    {
        if (isWaiting || hasFailed || endCount == 0) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Reward, Show);
    }

    private void Show()
    {
        var before = endCount;
        isWaiting = before > 0; // they can have seen it on another machine
        if (isWaiting) Tell(hasWorked =>
        {
            (isWaiting, hasFailed) = (false, !hasWorked || endCount >= before);
            Refresh();
        });
    }
}
