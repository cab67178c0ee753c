using VL2.UI;

namespace VL2.Profiles;

/// <summary>
/// A manager that opens a window automatically when the player's profile has news. The window waits in a queue, and doesn't open if the player has
/// seen the news in the meantime.
/// </summary>
public abstract class PopupManager<T>(PopupQueue.Urgency urgency, params CallbackEventType[] changes) : ProfileObserver<T>(changes)
    where T : PopupManager<T>, new()
{
    private bool isWaiting;

    /// <summary>Whether the window has something to announce.</summary>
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
