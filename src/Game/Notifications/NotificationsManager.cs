using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Notifications;

/// <summary>
/// Shows the player what comes at any moment, one thing after the other, and keeps what still waits for an answer. In the middle of a battle that
/// counts nothing is shown: it waits for the end.
/// </summary>
public sealed class NotificationsManager : BaseManager<NotificationsManager>
{
    /// <summary>The key that opens the list of all that waits, wherever the player is. Only in a battle its own menu has that list.</summary>
    public const Key OpeningKey = Key.N;

    /// <inheritdoc cref="OpeningKey"/>
    public const PadButton OpeningButton = PadButton.Back;

    /// <summary>The most questions that wait. Nobody answers more, so when another one comes, the oldest goes.</summary>
    private const int MostWaiting = 50;

    private static readonly ConfirmationPopupSourceInfo leaving = new()
    {
        header = "Menu|ToMapsTitle", text = "Menu|ToMapsText", buttonOk = "Notifications|Go", buttonCancel = "Common|Cancel",
    };

    private readonly List<NotificationBase> unseen = [];

    /// <summary>Notices that were shown in a battle, where nobody can answer them at once.</summary>
    private readonly List<NotificationBase> glimpsed = [];
    private readonly List<NotificationAcceptable> open = [];
    private NotificationScreen? shown;

    /// <summary>Whether a match is played or watched, as of the last frame. A press that leads out of it opens nothing.</summary>
    private bool isInBattle;

    /// <summary>Raised when another number of questions wait, or one was put aside.</summary>
    public static event Action? onCountChanged;

    /// <summary>All questions that wait for an answer, the oldest first.</summary>
    public static IReadOnlyList<NotificationAcceptable> GetList() => instance.open;

    /// <summary>Whether the player has a moment for what could wait, and nothing else is told.</summary>
    public static bool hasTimeForTrifles
        => instance is { shown: null or { IsDestroyed: true }, unseen.Count: 0 } && NotificationScreen.HasRoom(isTrifle: true);

    /// <summary>Whether the key that opens the list was pressed in this frame, and not by somebody who is writing: they mean the letter.</summary>
    internal static bool isKeyPressed => Pad.any.WentDown(OpeningButton)
        || (Keyboard.WentDown(OpeningKey) && WindowInput.Selected is not { takesKeys: true } && WindowSystem.Current is not LettersScreen);

    /// <summary>Whether something else shall be shown, too.</summary>
    internal static bool hasMore => instance.unseen.Count > 0;

    public static void AddNew(NotificationBase notification)
    {
        var (unseen, open) = (instance.unseen, instance.open);
        unseen.Add(notification);
        if (unseen.Count > MostWaiting) unseen.RemoveAt(0);
        if (notification is not NotificationAcceptable question) return;
        open.Add(question);
        Application.CallPlayer();
        if (open.Count > MostWaiting) Remove(other => other == open[0]);
        else onCountChanged?.Invoke();
    }

    /// <summary>Removes questions that aren't true any more, or were answered elsewhere.</summary>
    public static void Remove(Predicate<NotificationAcceptable> isMeant)
    {
        foreach (var question in instance.open.FindAll(isMeant)) question.isOver = true;
        instance.unseen.RemoveAll(notification => notification.isOver);
        if (instance.open.RemoveAll(question => question.isOver) > 0) onCountChanged?.Invoke();
    }

    /// <summary>Puts away a notice that the player has seen. If it is a question, it still waits.</summary>
    internal static void PutAside(NotificationBase notification)
    {
        if (notification is not NotificationAcceptable { isOver: false } question) return;
        question.isPutAside = true;
        onCountChanged?.Invoke();
    }

    /// <summary>Answers a question, which is gone at once, whatever becomes of the answer. Nobody leaves a battle by one wrong press.</summary>
    public static void Answer(NotificationAcceptable question, bool isYes)
    {
        if (isYes && question.leadsAway && WindowSystem.Find<MatchScreen>() is { isGoingOn: true })
            WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(leaving, Do));
        else Do();

        void Do()
        {
            if (question.isOver) return; // while the player has thought about it
            Remove(other => other == question);
            if (isYes) question.Accept();
            else question.Decline();
        }
    }

    public override void UpdateTick(float deltaTime)
    {
        var match = WindowSystem.Find<MatchScreen>();
        var wasInBattle = isInBattle;
        isInBattle = match is { isGoingOn: true };
        if (isInBattle && match!.isInEarnest) return;
        foreach (var question in open) question.lifetime -= deltaTime;
        if (open.Exists(question => question.lifetime <= 0)) Remove(question => question.lifetime <= 0);
        if (open.Count > 0 && !isInBattle && !wasInBattle && isKeyPressed && NotificationScreen.HasRoom(isTrifle: false))
            WindowSystem.Show<NotificationsPopupScreen>();
        ShowNext();
    }

    protected override void OnDestroy() => onCountChanged = null;

    private void ShowNext()
    {
        if (!isInBattle)
        {
            unseen.AddRange(glimpsed.FindAll(notification => !notification.isOver));
            glimpsed.Clear();
        }
        unseen.RemoveAll(notification => notification.timeToRead <= 0);
        if (shown is { IsDestroyed: false } || unseen.Find(notification => NotificationScreen.HasRoom(notification.isTrifle)) is not { } next) return;
        unseen.Remove(next);
        if (isInBattle && next is NotificationAcceptable) glimpsed.Add(next);
        shown = WindowSystem.Show<NotificationScreen>(screen => screen.OnParametersPass(next, isInBattle));
        if (next is NotificationAcceptable) Sound.Play("invitation");
    }
}
