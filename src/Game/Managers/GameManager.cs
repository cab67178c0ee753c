using System.Collections;
using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Accounts;
using VL2.ServerApi;
using VL2.Starter;

namespace VL2.Managers;

/// <summary>Leads the game through its life: starts it, closes what is open, and starts it anew.</summary>
public sealed partial class GameManager : BaseManager<GameManager>
{
    /// <summary>A phone that slept longer than so many seconds starts anew, since its server has forgotten it.</summary>
    private const double LongestSuspension = 600;

    private bool loaded;
    private DateTime? lastSuspendTime; // by the system's clock: that of the frames stands still while a phone sleeps

    // The phases for whoever shows the loading; each ends when its phase has ended.
    public static IEnumerator WaitForStart(Action<IManager, float>? onManager) => Managers.Init(onManager, null);
    public static IEnumerator WaitForStartLate(Action<IManager, float>? onManager) => Managers.InitLate(onManager, null);
    public static IEnumerator WaitForStartAfterAuthPreBlock() => Managers.InitAfterAuthPreBlock(null);
    public static IEnumerator WaitForStartAfterAuthBlock() => Managers.InitAfterAuthBlock(null);
    public static IEnumerator WaitForStartAfterAuth() => Managers.InitAfterAuth(null);

    public static void OnGameLoaded() => instance.loaded = true;

    public static bool IsGameLoaded() => instance.loaded;

    public static void CloseAll(Action? callback, bool immediately) => WindowSystem.HideAll(callback, immediately);

    /// <summary>What to do when a server has answered with an error that no screen knows a better answer to.</summary>
    public static void RaiseError(Error error)
    {
        Log.Error($"RaiseError: code {error.code}, error {error.text}");
        if (!WindowSystem.IsOpen<InternalErrorScreen>()) WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(error, onStart: false));
    }

    /// <summary>Closes everything, and begins as if the program had just been started.</summary>
    public static void FullRestart(Action? callback = null) => Coroutines.RunNextFrame(() =>
    {
        WindowSystem.AddShowValidation(Refuse); // some windows lead to others when they close
        CloseAll(() => StartAnew(callback), true);
        WindowSystem.RemoveShowValidation(Refuse);
    });

    private static bool Refuse(LayoutWindow window) => false;

    private static void StartAnew(Action? callback)
    {
        Log.Warning("Full: Restarting...");
        SplashLoader.instance?.StopLoading();
        Managers.CleanUp();
        Coroutines.StopAll();
        Tweener.ClearAll();
        WindowSystem.HideLoader();
        Coroutines.RunNextFrame(() =>
        {
            SplashLoader.instance?.Load();
            Log.Warning("Full: Restarted");
        });
        callback?.Invoke();
    }

    public override void OnCreate() => Application.FocusChanged += OnFocusChanged;

    protected override void OnDestroy() => Application.FocusChanged -= OnFocusChanged;

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus) lastSuspendTime = DateTime.UtcNow;
        else if (Platform.IsRealPhone && (DateTime.UtcNow - lastSuspendTime)?.TotalSeconds > LongestSuspension) FullRestart();
    }
}
