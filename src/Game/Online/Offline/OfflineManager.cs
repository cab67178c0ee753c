using System.Collections;
using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Online;

/// <summary>
/// Knows whether there is a server. Without one the game goes on with what it knows, asks every few seconds whether the server is back, and
/// then signs the player in again by itself.
/// </summary>
public sealed class OfflineManager : BaseManager<OfflineManager>
{
    private const float SERVER_CHECK_INTERVAL = 10;

    private readonly OfflineNotices notices = new();
    private Routine? watch;
    private bool isOffline, isInDoubt, isReturning;

    /// <summary>Whether the server is being looked after, and the player hasn't left it yet.</summary>
    private bool isClosed;

    /// <summary>
    /// Raised with true when the game has to do without its server from now on, and with false when that is back and knows who plays.
    /// </summary>
    public static event Action<bool>? onModeChanged;

    /// <summary>Raised when there was a doubt about the server, and it is there: also if it was away for seconds only.</summary>
    public static event Action? onServerFound;

    public OfflineAnswers answers => field ??= new();

    /// <summary>Whether calls have to be answered here.</summary>
    internal bool isAlone => isOffline && !isReturning;

    public static bool IsOfflineMode() => Exists(_instance) && _instance.isOffline;

    /// <summary>Whether something that needs the server can't be done. Then the player is told.</summary>
    public static bool IsOfflineModeWithPopup()
    {
        if (IsOfflineMode()) OfflineNotices.ShowNoInternet();
        return IsOfflineMode();
    }

    public static void SetOfflineMode(bool state)
    {
        if (instance.isOffline == state) return;
        instance.isOffline = state;
        onModeChanged?.Invoke(state);
    }

    /// <summary>
    /// Begins to watch the server. Until here whoever signs the player in finds out whether there is one, and asks what to do without it.
    /// </summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (watch == null) WindowSystem.AddShowValidation(OfflineNotices.OnShowValidation);
        watch ??= Coroutines.Run(Watch(), this);
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy() => WindowSystem.RemoveShowValidation(OfflineNotices.OnShowValidation);

    /// <summary>Notes that nobody has answered a call. A single one can have had bad luck, so the next check tells.</summary>
    internal void OnSilence() => isInDoubt = true;

    /// <summary>Notes that the server is being looked after, and answers nobody any more.</summary>
    internal void OnClosed(Error reason)
    {
        AnnouncedMaintenance.Remember(JSON.Deserialize<MaintenanceData>(reason.obj) ?? new());
        isClosed = watch != null && !isOffline; // the sign-in says so itself
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            if (isClosed && !WindowSystem.IsOpen<MatchScreen>()) Leave();
            if (isOffline || isInDoubt) yield return Check();
            yield return null;
        }
    }

    /// <summary>
    /// Leaves the server when the player has seen how their match has ended. The sign-in says why the server is closed, and how to play on without
    /// it.
    /// </summary>
    private void Leave()
    {
        isClosed = false;
        if (!isOffline) GameManager.FullRestart();
    }

    private IEnumerator Check()
    {
        var next = Frame.RealTime + SERVER_CHECK_INTERVAL;
        var check = new AsyncRequestOperation<ResponseData<CheckServerResponseTO>>(NetworkManager.CheckServer);
        yield return check.WaitActive();
        isInDoubt = false;
        if (check.answer.error is { } error && (error.code == ErrorCode.NOT_AVAILABLE || error.code.IsSilence())) SetOfflineMode(true);
        else if (isOffline && check.answer.error?.code != ErrorCode.MAINTENANCE) yield return Return();
        notices.Update(isOffline);
        if (!isOffline && check.answer.error == null) onServerFound?.Invoke();
        while (isOffline && Frame.RealTime < next) yield return null;
    }

    /// <summary>
    /// Signs the player in again. If the server doesn't take them back, the game goes on without it: nobody loses a match over this.
    /// </summary>
    private IEnumerator Return()
    {
        isReturning = true;
        var entry = new AsyncRequestOperation<ResponseData<EntryPointResponseTO>>(onAnswer => NetworkManager.EntryPoint(onAnswer));
        yield return entry.WaitActive();
        if (entry.answer.data is { } server) yield return ContentSupply.Follow(server.dataMark); // it can have begun anew, with another game
        var signIn = new AsyncRequestOperation<ResponseData<ProfileResponseTO>>(DeviceSignIn.Enter);
        yield return signIn.WaitActive();
        if (signIn.answer.data is { } profile)
        {
            IPlatform.current?.SetLocalProfile(profile, signIn.answer.i);
            yield return GameManager.WaitForStartAfterAuth();
        }
        isReturning = false;
        if (signIn.answer.data != null) SetOfflineMode(false);
    }
}
