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
/// Knows which friends play on this machine. Its server ends with the game, and with the server their battles, so whoever wants to close the game
/// is asked first.
/// </summary>
public sealed class GuestsManager : BaseManager<GuestsManager>
{
    /// <summary>Seconds from one look to the next.</summary>
    private const double Pause = 2;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Guests|Question", text = "Guests|Warning", buttonOk = "Guests|Close", buttonCancel = "Guests|Stay",
    };

    private Task<PresentPerson[]>? look;
    private double nextLook;

    /// <summary>
    /// Whether friends know the address of this machine: they can have come since the last start, and written it down. Null until the server runs.
    /// </summary>
    private bool? doFriendsKnowWay;

    public GuestsManager() => Application.Closing += OnClosing;

    /// <summary>Raised when somebody has come or gone, or a battle of theirs has begun or ended.</summary>
    public event Action? Changed;

    public PresentPerson[] guests { get; private set; } = [];

    /// <summary>Does something that ends the server, unless friends are there and the player thinks better of it.</summary>
    /// <param name="usual">The question that is asked otherwise, if there is one. Nobody has to answer both.</param>
    /// <param name="warning">Something that stands below that question.</param>
    public static void AskFirst(Action end, ConfirmationPopupSourceInfo? usual = null, Action? onCancel = null, WindowComponent? warning = null)
    {
        if ((instance.guests.Length > 0 ? question : usual) is not { } asked) end();
        else WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.OnParametersPass(asked, end, onCancel, asked == usual ? warning : null);
            popup.textParameters = [instance.Describe()];
        });
    }

    /// <summary>The names of the friends, and who of them is in the middle of a battle.</summary>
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

    /// <summary>Tells the player once that friends need a new address. At another server it waits, since friends would meet nobody here.</summary>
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
    /// Whether closing the game would end somebody's play. Other copies of the game on this machine go on by themselves, but not with a battle that
    /// they are in.
    /// </summary>
    private static bool IsGuest(PresentPerson person) => person.isFighting || ChosenServer.own!.isOpen;

    /// <summary>Asks before the game closes, if friends are there. A match asks by itself, and whoever closes the game twice means it.</summary>
    private bool OnClosing()
    {
        if (guests.Length == 0 || WindowSystem.Find<MatchScreen>() is { isGoingOn: true } || WindowSystem.IsOpen<ConfirmationPopupScreen>())
            return false;
        AskFirst(Application.Quit);
        return true;
    }
}
