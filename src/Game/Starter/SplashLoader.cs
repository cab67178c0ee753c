using System.Collections;
using KX;
using KX.Engine;
using Stage.Scene;
using Stage.Windows;
using VL2.Accounts;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.UI.Popups;

namespace VL2.Starter;

/// <summary>Loads all managers behind the splash screen, opens the first screen, and then updates the managers.</summary>
public sealed class SplashLoader : Node
{
    private readonly IEmbeddedServer server;
    private readonly Action showFirstScreen;
    private Routine? loading;
    private bool isLoaded;

    // GameManager calls StopLoading and Load at each full restart.
    public SplashLoader(IEmbeddedServer server, Action showFirstScreen)
    {
        (this.server, this.showFirstScreen, ChosenServer.own) = (server, showFirstScreen, server);
        GameManager.onStop += StopLoading;
        GameManager.onStart += Load;
    }

    private void Load()
    {
        isLoaded = false;
        loading = Coroutines.Run(LoadManagers(), this);
    }

    /// <summary>Stops loading before a restart, which can happen at any time.</summary>
    private void StopLoading()
    {
        FaultyServerGuard.ClearFlag();
        loading?.Stop();
        loading = null;
    }

    protected override void OnStarted() => Load();

    protected override void Update(float elapsed)
    {
        if (isLoaded) Managers.Managers.UpdateTick(Frame.UnscaledDeltaTime);
        else if (loading is { keepWaiting: false }) OfferRestart();
        else Application.RequestFrame(); // so that loading continues even while nothing on the screen moves
    }

    protected override void OnDestroyed()
    {
        GameManager.onStop -= StopLoading;
        GameManager.onStart -= Load;
        ChosenServer.own = null;
    }

    /// <summary>Offers a restart after loading has failed. The reason is in the log.</summary>
    private void OfferRestart()
    {
        loading = null;
        if (ChosenServer.address is { } server) OfferOwnServer(server);
        else
        {
            WindowSystem.WindowClosed += RestartAfter;
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Error, "Start|Failed"));
        }
    }

    /// <summary>Restarts the game when the message is closed, in whatever way.</summary>
    private static void RestartAfter(LayoutWindow window)
    {
        if (window is not InfoScreen) return;
        WindowSystem.WindowClosed -= RestartAfter;
        GameManager.FullRestart();
    }

    /// <summary>
    /// Offers to return to the player's own server if the game can't be loaded on another one. Otherwise the same error could occur at each start.
    /// </summary>
    private static void OfferOwnServer(Uri server) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.textParameters = [ChosenServer.Describe(server)];
        popup.OnParametersPass(new()
        {
            header = "Start|FailedThere", text = "Start|FailedThereText", buttonOk = "Server|PlayHere", buttonCancel = "Problem|TryAgain",
        }, EmbeddedServerFallback.RestartAtHome, () => GameManager.FullRestart());
    });

    private IEnumerator LoadManagers()
    {
        var analytics = new StartupAnalytics();
        GameManager.Setup(ManagerList.all);
        var splash = WindowSystem.Show<SplashScreen>(screen =>
        {
            if (ChosenServer.address == null) screen.returnButtonDelay = double.PositiveInfinity;
        });
        yield return FaultyServerGuard.Begin();
        ServerContentDownloader.Begin();
        // The login runs while the managers are loaded, to shorten the start.
        var signIn = new SignIn(server, Pass);
        var entering = Coroutines.Run(signIn.Run(), LocalSocialManager.instance);
        BugReportManager.SendProgress("MainLoader: LoadingInit");
        yield return GameManager.WaitForStart(Tell);
        signIn.areRecordsThere = true;
        if (ChosenServer.address != null) Tell(NetworkManager.instance, 0.5f); // shows that the game waits for the server
        analytics.Begin();
        BugReportManager.SendProgress(signIn.progress); // includes the error if the login has already failed
        yield return entering;
        BugReportManager.SendProgress("MainLoader: LoadingLateInit");
        yield return GameManager.WaitForStartLate(Tell);
        BugReportManager.SendProgress("MainLoader: LoadingAfterAuth");
        yield return GameManager.WaitForStartAfterAuthPreBlock();
        SocialUtils.GetActive().SetLocalProfile(signIn.profile.data!, signIn.profile.i);
        analytics.Reach("init_late_precessed");
        yield return GameManager.WaitForStartAfterAuthBlock();
        analytics.Reach("after_auth_passed");
        yield return GameManager.WaitForStartAfterAuth();
        analytics.Reach("auth_complete");
        showFirstScreen();
        GameManager.OnGameLoaded();
        BugReportManager.ResetProgress();
        analytics.Reach("loading_complete");
        (isLoaded, loading) = (true, null); // the finished routine would keep a reference to the splash screen
        Coroutines.Run(FaultyServerGuard.Follow(), this);
        if (UsersManager.localProperties.metaHost is { } host) Coroutines.Run(new GeoManager($"https://{host}").FetchGeoData(), this);
        // The splash screen stays until the first screen covers it, to avoid flickering. If it is an overlay, the first battle closes it.
        if (splash is { isOverlay: false }) Coroutines.RunWaitSeconds(() => splash.HideAtOnce(), Theme.showTime);

        void Tell(IManager manager, float progress) => splash?.ShowProgress(manager.GetCaption(), progress);

        void Pass(string step)
        {
            analytics.Reach(step);
            splash?.Advance();
        }
    }
}
