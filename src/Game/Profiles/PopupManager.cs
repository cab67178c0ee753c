using VL2.UI;

namespace VL2.Profiles;

/// <summary>
/// Opens a window by itself when the player's profile has something new for them. It waits in the <see cref="PopupQueue"/> once, however much comes
/// meanwhile, and doesn't open if the player has seen everything before.
/// </summary>
public abstract class PopupManager<T>(PopupQueue.Urgency urgency, params CallbackEventType[] changes) : FollowingManager<T>(changes)
    where T : PopupManager<T>, new()
{
    private bool isWaiting;

    /// <summary>Whether there is anything that the player hasn't seen.</summary>
    protected abstract bool hasNews { get; }

    protected override void Refresh()
    {
        if (isWaiting || !hasNews) return;
        isWaiting = true;
        PopupQueue.Add(urgency, () =>
        {
            isWaiting = false;
            if (hasNews) ShowNews();
        });
    }

    protected abstract void ShowNews();
}
