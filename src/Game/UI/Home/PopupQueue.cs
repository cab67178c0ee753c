using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Managers;

namespace VL2.UI;

/// <summary>
/// Holds windows that open by themselves, until the main menu and other windows let them. What comes during a match isn't lost: it is the first
/// thing that the player sees afterwards. Few open at one return home, since whoever comes back wants to go on; the others wait for the next. What
/// the player has already is told wherever the next battle is chosen, or a hero could fight before anybody has introduced him.
/// </summary>
public sealed class PopupQueue : BaseManager<PopupQueue>
{
    private const int MostAtOneReturn = 2;

    /// <summary>Seconds after which somebody seems to stay at home: then they want to hear what is new.</summary>
    private const double Quiet = 60;

    private readonly SortedDictionary<(Urgency urgency, int number), Action> waiting = [];
    private int count, opened, openedBefore;
    private double lastOpened;

    /// <summary>Whether nothing opens, as long as it isn't known yet whether something comes that is more urgent than all else.</summary>
    public bool isHeld { get; set; }

    /// <summary>Reasons for windows, in the order in which they are shown.</summary>
    public enum Urgency
    {
        /// <summary>What has become of a battle that was interrupted: the player wonders about nothing else.</summary>
        Interruption,

        /// <summary>
        /// What the player has already, though counters leave it out until they are told: whoever shops before that reads too little.
        /// </summary>
        Credit,

        /// <summary>What the player has got.</summary>
        Reward,

        /// <summary>
        /// What is possible from now on, and what the player could do. It waits for the first page, since such news may just have led the player to
        /// another, and until nothing else has opened at two returns home, or for another day (<see cref="NewsPatience"/>).
        /// </summary>
        News,

        /// <summary>What is shown on the menu itself, when nothing lies over it any more.</summary>
        Guidance,
    }

    /// <param name="open">Shows a window, or nothing if there is no longer a reason to.</param>
    public static void Add(Urgency urgency, Action open)
    {
        if (Frame.UnscaledTime > instance.lastOpened + Quiet) instance.opened = instance.openedBefore = 0;
        if (urgency == Urgency.News) NewsPatience.Begin();
        instance.waiting.Add((urgency, instance.count++), open);
        Coroutines.RunNextFrame(ShowNext); // what opens in one frame comes in the right order
    }

    /// <summary>Notes that a match begins. The player will come home anew.</summary>
    internal static void BeginMatch()
    {
        if (Exists(_instance)) (_instance!.openedBefore, _instance.opened) = (_instance.opened, 0);
    }

    /// <summary>
    /// Shows the next window, when the main menu has come to the top. What the player has just asked for comes before all that waits.
    /// </summary>
    internal static void ShowNext()
    {
        if (!Exists(_instance) || _instance!.waiting.Count == 0) return;
        if (_instance.isHeld || Loader.isShown || WindowSystem.Windows.Any(window => window.comesFirst))
        {
            Coroutines.RunNextFrame(ShowNext);
            return;
        }
        while (_instance.opened < MostAtOneReturn && _instance.TakeNext() is var (urgency, open))
        {
            var place = WindowSystem.Current;
            open();
            if (WindowSystem.Current == place) continue; // there was no longer a reason to
            WindowSystem.Current?.isUnasked = true;
            _instance.opened++;
            _instance.lastOpened = Frame.UnscaledTime;
            if (urgency == Urgency.News) NewsPatience.Renew(_instance.waiting.Keys.Any(next => next.urgency == Urgency.News));
        }
    }

    /// <summary>Takes the first of all that may open where the player is. What waits for another page holds up nothing.</summary>
    private (Urgency urgency, Action open)? TakeNext()
    {
        var next = waiting.FirstOrDefault(window => CanOpen(window.Key.urgency));
        if (next.Value == null) return null;
        waiting.Remove(next.Key);
        return (next.Key.urgency, next.Value);
    }

    private bool CanOpen(Urgency urgency) => HomeScreen.current is { letsOthersOpen: true } home && WindowSystem.Current switch
    {
        HomeScreen { state: WindowState.Shown } when urgency == Urgency.Guidance
            => !WindowSystem.Windows.Any(window => window is Container { isGuidance: true }),
        HomeScreen { state: WindowState.Shown }
            => urgency != Urgency.News || (home.isFirstPageOpen && (opened + openedBefore == 0 || NewsPatience.isOver)),
        Container { state: WindowState.Shown, leadsToBattles: true } => urgency <= Urgency.Credit,
        _ => false,
    };
}
