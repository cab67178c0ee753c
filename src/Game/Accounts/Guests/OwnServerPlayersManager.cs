using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using VL2.Managers;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Accounts;

/// <summary>
/// Monitors the other players on the server that runs inside this game. Closing the game would end their battles, so the player is warned first.
/// </summary>
public sealed class OwnServerPlayersManager : BaseManager<OwnServerPlayersManager>
{
    /// <summary>Seconds between two checks for other players on the server.</summary>
    private const double Pause = 2;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Guests|Question", text = "Guests|Warning", buttonOk = "Guests|Close", buttonCancel = "Guests|Stay",
    };

    private Task<OnlinePlayer[]>? look;
    private double nextCheck;

    /// <summary>
    /// Whether friends may expect the server at its usual address, because it was already open when the game started. False after the player was
    /// notified of another address. Null until the first check has ended.
    /// </summary>
    private bool? doFriendsKnowAddress;

    public OwnServerPlayersManager() => Application.Closing += OnClosing;

    /// <summary>Raised when <see cref="guests"/> has changed.</summary>
    public event Action? Changed;

    public OnlinePlayer[] guests { get; private set; } = [];

    /// <summary>Runs an action that would disconnect friends. If any are connected, the player must confirm it first.</summary>
    /// <param name="usual">The confirmation if no friends are connected; null to run the action without one.</param>
    /// <param name="warning">A component below the text of the <paramref name="usual"/> confirmation.</param>
    public static void ConfirmAndRun(Action end, ConfirmationPopupSourceInfo? usual = null, Action? onCancel = null, WindowComponent? warning = null)
    {
        if ((instance.guests.Length > 0 ? question : usual) is not { } asked) end();
        else WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.OnParametersPass(asked, end, onCancel, asked == usual ? warning : null);
            popup.textParameters = [instance.Describe()];
        });
    }

    /// <summary>Returns the names of the guests, with a mark for those in a battle.</summary>
    public string Describe() => string.Join(", ", guests.Select(guest =>
    {
        var name = PremiumUsernameComponent.GetCaption(guest.name);
        return guest.isFighting ? Localization.Get("Guests|Fighting", name) : name;
    }));

    public override void UpdateTick(float deltaTime)
    {
        if (look is { IsCompleted: true })
        {
            NotifyNewAddress();
            Update(look.IsCompletedSuccessfully ? Array.FindAll(look.Result, IsGuest) : []);
            look = null;
            nextCheck = Frame.RealTime + Pause;
        }
        if (look == null && Frame.RealTime >= nextCheck)
            look = ChosenServer.own?.FindOtherPlayers(ChosenServer.address == null ? SocialUtils.player.serverUserId : 0);
    }

    /// <summary>
    /// Notifies the player if friends need a new address for the server on this machine, because its port isn't the usual one. While the player is on
    /// another server, the notification is postponed.
    /// </summary>
    private void NotifyNewAddress()
    {
        doFriendsKnowAddress ??= ChosenServer.own?.isOpen;
        if (doFriendsKnowAddress != true || ChosenServer.address != null || ChosenServer.own is not { usesOtherPort: true } server) return;
        doFriendsKnowAddress = false;
        NotificationsManager.AddNew(new NotificationPicture("icon/home", "Server|NewWay", PublicAddress.Describe(server)));
    }

    private void Update(OnlinePlayer[] present)
    {
        if (present.SequenceEqual(guests)) return;
        guests = present;
        Changed?.Invoke();
    }

    protected override void OnDestroy() => Application.Closing -= OnClosing;

    /// <summary>
    /// Whether closing the game would interrupt this player. If the server isn't open for friends, the others play on this machine, and another
    /// instance of the game takes over the server. Only battles are then interrupted.
    /// </summary>
    private static bool IsGuest(OnlinePlayer player) => player.isFighting || ChosenServer.own!.isOpen;

    /// <summary>
    /// Asks for confirmation if the player closes the game while friends are connected. During a match, the match screen handles this instead.
    /// </summary>
    private bool OnClosing()
    {
        if (guests.Length == 0 || WindowSystem.IsOpen<ConfirmationPopupScreen>()) return false;
        if (WindowSystem.Find<MatchScreen>() is { isRunning: true, isPlayed: true }) return false;
        ConfirmAndRun(Application.Quit);
        return true;
    }
}
