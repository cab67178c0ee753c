using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Notifications;

/// <summary>
/// Shows notifications one at a time, and keeps unanswered questions. During a competitive battle, no notifications appear until its end.
/// </summary>
public sealed class NotificationsManager : BaseManager<NotificationsManager>
{
    /// <summary>Opens the list of unanswered questions. In a battle, the list is in the menu.</summary>
    public const Key OpeningKey = Key.N;

    /// <inheritdoc cref="OpeningKey"/>
    public const PadButton OpeningButton = PadButton.Back;

    /// <summary>The maximum number of queued notifications, and of unanswered questions. If there are more, the oldest is removed.</summary>
    private const int MaxWaiting = 50;

    private static readonly ConfirmationPopupSourceInfo leaving = new()
    {
        header = "Menu|ToMapsTitle", text = "Menu|ToMapsText", buttonOk = "Notifications|Go", buttonCancel = "Common|Cancel",
    };

    private readonly List<NotificationBase> unseen = [];

    /// <summary>Questions that were shown during a battle. Those that are still unanswered are shown again afterwards.</summary>
    private readonly List<NotificationBase> shownInBattle = [];
    private readonly List<NotificationAcceptable> open = [];
    private NotificationScreen? shown;

    /// <summary>
    /// Whether a match was running in the last frame. The gamepad button that leaves a match must not open the list of questions as well.
    /// </summary>
    private bool isInBattle;

    /// <summary>Raised when the number of unanswered questions has changed, or one was postponed.</summary>
    public static event Action? onCountChanged;

    /// <summary>All unanswered questions, the oldest first.</summary>
    public static IReadOnlyList<NotificationAcceptable> GetList() => instance.open;

    /// <summary>Whether a notification of low priority may be shown now. It has to wait while another notification is visible or queued.</summary>
    public static bool allowsLowPriority
        => instance is { shown: null or { IsDestroyed: true }, unseen.Count: 0 } && NotificationScreen.CanAppear(isLowPriority: true);

    /// <summary>Whether the key or gamepad button that opens the list was pressed in this frame. A key that enters text doesn't count.</summary>
    internal static bool isKeyPressed => Pad.any.WentDown(OpeningButton)
        || (Keyboard.WentDown(OpeningKey) && WindowInput.Selected is not { isFocusable: true } && WindowSystem.Current is not OnScreenKeyboardScreen);

    /// <summary>Whether further notifications are queued.</summary>
    internal static bool hasMore => instance.unseen.Count > 0;

    public static void AddNew(NotificationBase notification)
    {
        var (unseen, open) = (instance.unseen, instance.open);
        unseen.Add(notification);
        if (unseen.Count > MaxWaiting) unseen.RemoveAt(0);
        if (notification is not NotificationAcceptable question) return;
        open.Add(question);
        Application.RequestAttention();
        if (open.Count > MaxWaiting) Remove(other => other == open[0]);
        else onCountChanged?.Invoke();
    }

    /// <summary>Removes questions, for example because they are answered or out of date.</summary>
    public static void Remove(Predicate<NotificationAcceptable> isMeant)
    {
        foreach (var question in instance.open.FindAll(isMeant)) question.isOver = true;
        instance.unseen.RemoveAll(notification => notification.isOver);
        if (instance.open.RemoveAll(question => question.isOver) > 0) onCountChanged?.Invoke();
    }

    /// <summary>Called when a notification was closed. If it is an unanswered question, it stays in the list.</summary>
    internal static void Postpone(NotificationBase notification)
    {
        if (notification is not NotificationAcceptable { isOver: false } question) return;
        question.isPostponed = true;
        onCountChanged?.Invoke();
    }

    /// <summary>
    /// Answers a question and removes it from the list. If accepting leads out of a running match, the player has to confirm first.
    /// </summary>
    public static void Answer(NotificationAcceptable notification, bool isAccepted)
    {
        if (isAccepted && notification.leavesScreen && WindowSystem.Find<MatchScreen>() is { isRunning: true })
            WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(leaving, Do));
        else Do();

        void Do()
        {
            if (notification.isOver) return; // answered or expired while the confirmation was open
            Remove(other => other == notification);
            if (isAccepted) notification.Accept();
            else notification.Decline();
        }
    }

    public override void UpdateTick(float deltaTime)
    {
        var match = WindowSystem.Find<MatchScreen>();
        var wasInBattle = isInBattle;
        isInBattle = match is { isRunning: true };
        if (isInBattle && match!.isCompetitive) return;
        foreach (var notification in open) notification.lifetime -= deltaTime;
        if (open.Exists(notification => notification.lifetime <= 0)) Remove(notification => notification.lifetime <= 0);
        if (open.Count > 0 && !isInBattle && !wasInBattle && isKeyPressed && NotificationScreen.CanAppear(isLowPriority: false))
            WindowSystem.Show<NotificationsPopupScreen>();
        ShowNext();
    }

    protected override void OnDestroy() => onCountChanged = null;

    private void ShowNext()
    {
        if (!isInBattle)
        {
            unseen.AddRange(shownInBattle.FindAll(notification => !notification.isOver));
            shownInBattle.Clear();
        }
        unseen.RemoveAll(notification => notification.timeToRead <= 0);
        if (shown is { IsDestroyed: false } || unseen.Find(other => NotificationScreen.CanAppear(other.isLowPriority)) is not { } next) return;
        unseen.Remove(next);
        if (isInBattle && next is NotificationAcceptable) shownInBattle.Add(next);
        shown = WindowSystem.Show<NotificationScreen>(screen => screen.OnParametersPass(next, isInBattle));
        if (next is NotificationAcceptable) Sound.Play("invitation");
    }
}
