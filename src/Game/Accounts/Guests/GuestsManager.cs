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
/// Monitors the friends who play on the server of this machine. When the game closes, the server stops, and so do their battles. So the player is
/// warned before that.
/// </summary>
public sealed class GuestsManager : BaseManager<GuestsManager>
{
    /// <summary>Seconds between two checks.</summary>
    private const double Pause = 2;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Guests|Question", text = "Guests|Warning", buttonOk = "Guests|Close", buttonCancel = "Guests|Stay",
    };

    private Task<PresentPerson[]>? look;
    private double nextLook;

    /// <summary>
    /// Whether friends probably know the address of this machine, since the server was open at the start of the game. Null until the server runs.
    /// </summary>
    private bool? doFriendsKnowWay;

    public GuestsManager() => Application.Closing += OnClosing;

    /// <summary>Raised when someone has come or gone, or has started or finished a battle.</summary>
    public event Action? Changed;

    public PresentPerson[] guests { get; private set; } = [];

    /// <summary>Runs an action that ends the server. If friends are connected, the player must confirm it.</summary>
    /// <param name="usual">The normal confirmation; null if there is none. If friends are connected, the warning about them is shown instead.</param>
    /// <param name="warning">A component below the normal confirmation.</param>
    public static void AskFirst(Action end, ConfirmationPopupSourceInfo? usual = null, Action? onCancel = null, WindowComponent? warning = null)
    {
        if ((instance.guests.Length > 0 ? question : usual) is not { } asked) end();
        else WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.OnParametersPass(asked, end, onCancel, asked == usual ? warning : null);
            popup.textParameters = [instance.Describe()];
        });
    }

    /// <summary>The names of the friends, with a mark for those in a battle.</summary>
    public string Describe() => string.Join(", ", guests.Select(guest =>
    {
        var name = PremiumUsernameComponent.GetCaption(guest.name);
        return guest.isFighting ? Localization.Get("Guests|Fighting", name) : name;
    }));

    public override void UpdateTick(float deltaTime)
    {
        if (look is { IsCompleted: true })
        {
            TellNewWay();
            Update(look.IsCompletedSuccessfully ? Array.FindAll(look.Result, IsGuest) : []);
            look = null;
            nextLook = Frame.RealTime + Pause;
        }
        if (look == null && Frame.RealTime >= nextLook)
            look = ChosenServer.own?.FindOthers(ChosenServer.address == null ? SocialUtils.player.serverUserId : 0);
    }

    /// <summary>Notifies the player once that the address of this machine has changed. Postponed while the player is on another server.</summary>
    private void TellNewWay()
    {
        doFriendsKnowWay ??= ChosenServer.own?.isOpen;
        if (doFriendsKnowWay != true || ChosenServer.address != null || ChosenServer.own is not { hasMoved: true } server) return;
        doFriendsKnowWay = false;
        NotificationsManager.AddNew(new NotificationPicture("icon/home", "Server|NewWay", PublicAddress.Describe(server)));
    }

    private void Update(PresentPerson[] present)
    {
        if (present.SequenceEqual(guests)) return;
        guests = present;
        Changed?.Invoke();
    }

    protected override void OnDestroy() => Application.Closing -= OnClosing;

    /// <summary>
    /// Whether closing the game would interrupt this player. If the server isn't open for friends, it is only used by other instances of the game on
    /// this machine. These can continue on their own, unless their player is in a battle.
    /// </summary>
    private static bool IsGuest(PresentPerson person) => person.isFighting || ChosenServer.own!.isOpen;

    /// <summary>
    /// Asks for confirmation before the game closes if friends are connected. Doesn't ask during a match, which has its own confirmation, or if a
    /// confirmation is already open.
    /// </summary>
    private bool OnClosing()
    {
        if (guests.Length == 0 || WindowSystem.IsOpen<ConfirmationPopupScreen>()) return false;
        if (WindowSystem.Find<MatchScreen>() is { isGoingOn: true, isPlayed: true }) return false;
        AskFirst(Application.Quit);
        return true;
    }
}
