using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Managers;

namespace VL2.UI;

/// <summary>
/// A queue of windows that open by themselves in the main menu. Only a few open at each return to the menu, and the others wait. Urgent windows also
/// open on some other screens.
/// </summary>
public sealed class PopupQueue : BaseManager<PopupQueue>
{
    private const int MaxPerReturn = 2;

    /// <summary>Seconds without a new window after which further windows may open, even without another return to the main menu.</summary>
    private const double Quiet = 60;

    private readonly SortedDictionary<(Urgency urgency, int number), Action> waiting = [];
    private int count, opened;
    private double lastOpened;

    /// <summary>Whether the queue is paused, because a more urgent window may follow.</summary>
    public bool isPaused { get; set; }

    /// <summary>The reasons for windows, in order of priority.</summary>
    public enum Urgency
    {
        /// <summary>News about an interrupted battle.</summary>
        Interruption,

        /// <summary>News that can't wait, such as rewards that the displayed resources don't include until the player has seen them.</summary>
        Credit,

        /// <summary>Rewards for the player.</summary>
        Reward,

        /// <summary>
        /// Less urgent news, such as unlocked features and offers. It opens only on the first page, and normally not together with other windows (see
        /// <see cref="AnnouncementDelay"/>).
        /// </summary>
        News,

        /// <summary>Guidance in the main menu itself, when no other window is open.</summary>
        Guidance,
    }

    /// <param name="open">Shows a window, or does nothing if the reason no longer applies.</param>
    public static void Add(Urgency urgency, Action open)
    {
        if (Frame.UnscaledTime > instance.lastOpened + Quiet) instance.opened = 0;
        if (urgency == Urgency.News) AnnouncementDelay.Begin();
        instance.waiting.Add((urgency, instance.count++), open);
        Coroutines.RunNextFrame(ShowNext); // delayed by a frame, so that all windows of this frame are sorted by priority
    }

    /// <summary>Called when a match begins, so that further windows may open when the player returns to the main menu.</summary>
    internal static void BeginMatch()
    {
        if (Exists(_instance)) _instance!.opened = 0;
    }

    /// <summary>
    /// Opens the next window that may open on the current screen. Waits while the queue is paused, or while a loader or a more important window is
    /// open.
    /// </summary>
    internal static void ShowNext()
    {
        if (!Exists(_instance) || _instance!.waiting.Count == 0) return;
        if (_instance.isPaused || Loader.isShown || WindowSystem.Windows.Any(window => window.blocksQueue))
        {
            Coroutines.RunNextFrame(ShowNext);
            return;
        }
        while (_instance.opened < MaxPerReturn && _instance.TakeNext() is var (urgency, open))
        {
            var place = WindowSystem.Current;
            open();
            if (WindowSystem.Current == place) continue; // nothing has opened, because the reason for the window no longer applied
            WindowSystem.Current?.opensByItself = true;
            _instance.opened++;
            _instance.lastOpened = Frame.UnscaledTime;
            if (urgency == Urgency.News) AnnouncementDelay.Restart(_instance.waiting.Keys.Any(next => next.urgency == Urgency.News));
        }
    }

    /// <summary>Removes and returns the most urgent window that may open now; null if there is none.</summary>
    private (Urgency urgency, Action open)? TakeNext()
    {
        var next = waiting.FirstOrDefault(window => CanOpen(window.Key.urgency));
        if (next.Value == null) return null;
        waiting.Remove(next.Key);
        return (next.Key.urgency, next.Value);
    }

    private bool CanOpen(Urgency urgency) => HomeScreen.current is { allowsPopups: true } home && WindowSystem.Current switch
    {
        HomeScreen { state: WindowState.Shown } when urgency == Urgency.Guidance
            => !WindowSystem.Windows.Any(window => window is Container { isGuidance: true }),
        HomeScreen { state: WindowState.Shown }
            => urgency != Urgency.News || (home.isFirstPageOpen && (opened == 0 || AnnouncementDelay.isOver)),
        Container { state: WindowState.Shown, allowsUrgentPopups: true } => urgency <= Urgency.Credit,
        _ => false,
    };
}
