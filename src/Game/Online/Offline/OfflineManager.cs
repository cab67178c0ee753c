using System.Collections;
using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Online;

/// <summary>
/// Lets the game continue offline when the server can't be reached. Then checks every few seconds whether the server is back, and signs the player in
/// again.
/// </summary>
public sealed class OfflineManager : BaseManager<OfflineManager>
{
    private const float SERVER_CHECK_INTERVAL = 10;

    private readonly OfflineNotices notices = new();
    private Routine? watch;
    private bool isOffline, needsCheck, isReconnecting;

    /// <summary>Whether the game still has to restart because the server is closed for maintenance.</summary>
    private bool isClosed;

    /// <summary>
    /// Raised with true when the game has to continue without its server, and with false when the server is back and the player is signed in.
    /// </summary>
    public static event Action<bool>? onModeChanged;

    /// <summary>Raised when the server answers again, even if the game hasn't gone offline meanwhile.</summary>
    public static event Action? onServerFound;

    public OfflineResponses responses => field ??= new();

    /// <summary>Whether the game has to answer its calls to the server by itself.</summary>
    internal bool answersLocally => isOffline && !isReconnecting;

    public static bool IsOfflineMode() => Exists(_instance) && _instance.isOffline;

    /// <summary>Whether the game is offline. If so, this also tells the player that something isn't possible without the server.</summary>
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
    /// Starts to watch the server. Until then, the sign-in checks whether the server is available, and asks the player what to do if it isn't.
    /// </summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (watch == null) WindowSystem.AddShowValidation(OfflineNotices.OnShowValidation);
        watch ??= Coroutines.Run(Watch(), this);
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy() => WindowSystem.RemoveShowValidation(OfflineNotices.OnShowValidation);

    /// <summary>Called when the server hasn't answered. This can happen by chance, so a check decides whether the game goes offline.</summary>
    internal void OnNoAnswer() => needsCheck = true;

    /// <summary>Called when a response says that the server is closed for maintenance.</summary>
    internal void OnClosed(Error reason)
    {
        AnnouncedMaintenance.Remember(JSON.Deserialize<MaintenanceData>(reason.obj) ?? new());
        isClosed = watch != null && !isOffline; // during the start, the sign-in shows the maintenance itself
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            if (isClosed && !WindowSystem.IsOpen<MatchScreen>()) Leave();
            if (isOffline || needsCheck) yield return Check();
            yield return null;
        }
    }

    /// <summary>Restarts the game. The sign-in then explains why the server is closed, and how to play without it.</summary>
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
        needsCheck = false;
        if (check.answer.error is { } error && (error.code == ErrorCode.NOT_AVAILABLE || error.code.IsNoResponse())) SetOfflineMode(true);
        else if (isOffline && check.answer.error?.code != ErrorCode.MAINTENANCE) yield return Return();
        notices.Update(isOffline);
        if (!isOffline && check.answer.error == null) onServerFound?.Invoke();
        while (isOffline && Frame.RealTime < next) yield return null;
    }

    /// <summary>Signs the player in again. If this fails, the game stays offline.</summary>
    private IEnumerator Return()
    {
        isReconnecting = true;
        var entry = new AsyncRequestOperation<ResponseData<EntryPointResponseTO>>(onAnswer => NetworkManager.EntryPoint(onAnswer));
        yield return entry.WaitActive();
        // the server may have restarted with other content
        if (entry.answer.data is { } server) yield return ServerContentDownloader.Follow(server.dataMark);
        var signIn = new AsyncRequestOperation<ResponseData<ProfileResponseTO>>(DeviceSignIn.Enter);
        yield return signIn.WaitActive();
        if (signIn.answer.data is { } profile)
        {
            IPlatform.current?.SetLocalProfile(profile, signIn.answer.i);
            yield return GameManager.WaitForStartAfterAuth();
        }
        isReconnecting = false;
        if (signIn.answer.data != null) SetOfflineMode(false);
    }
}
