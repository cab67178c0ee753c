using System.Collections;
using KX;
using KX.Engine;
using Stage.Windows;

namespace VL2.Managers;

/// <summary>Starts and restarts the game.</summary>
public sealed class GameManager : BaseManager<GameManager>
{
    /// <summary>If the game was in the background of a phone for more than this many seconds, it restarts.</summary>
    private const double LongestSuspension = 600;

    private bool loaded;
    private DateTimeOffset? lastSuspendTime; // by the system's clock, because the frame clock stops while a phone sleeps

    /// <summary><c>onStop</c> is raised when the game stops to restart, and <c>onStart</c> after everything has been cleaned up.</summary>
    public static event Action? onStop, onStart;

    /// <param name="managers">Functions that each register one manager, in the order in which the managers are loaded and updated.</param>
    public static void Setup(IEnumerable<Action<bool>> managers)
    {
        PlayerPrefs.Initialize();
        UsersManager.LoadLocalProperties();
        foreach (var register in managers) register(false);
    }

    // The phases of the start-up. Each coroutine ends when its phase is complete.
    public static IEnumerator WaitForStart(Action<IManager, float>? onManager) => Managers.Init(onManager, null);
    public static IEnumerator WaitForStartLate(Action<IManager, float>? onManager) => Managers.InitLate(onManager, null);
    public static IEnumerator WaitForStartAfterAuthPreBlock() => Managers.InitAfterAuthPreBlock(null);
    public static IEnumerator WaitForStartAfterAuthBlock() => Managers.InitAfterAuthBlock(null);
    public static IEnumerator WaitForStartAfterAuth() => Managers.InitAfterAuth(null);

    public static void OnGameLoaded() => instance.loaded = true;

    public static bool IsGameLoaded() => instance.loaded;

    public static void CloseAll(Action? callback, bool immediately) => WindowSystem.HideAll(callback, immediately);

    /// <summary>Closes all windows, destroys all managers, and loads the game again. This begins in the next frame.</summary>
    public static void FullRestart(Action? callback = null) => Coroutines.RunNextFrame(() =>
    {
        WindowSystem.AddShowValidation(Refuse); // a window that closes must not open another one
        CloseAll(() => Restart(callback), true);
        WindowSystem.RemoveShowValidation(Refuse);
    });

    private static bool Refuse(LayoutWindow window) => false;

    private static void Restart(Action? callback)
    {
        Log.Warning("Full: Restarting...");
        onStop?.Invoke();
        AnalyticsManager.SendRemaining();
        Managers.CleanUp();
        Coroutines.StopAll();
        Tweener.ClearAll();
        Loader.Hide();
        Coroutines.RunNextFrame(() =>
        {
            onStart?.Invoke();
            Log.Warning("Full: Restarted");
        });
        callback?.Invoke();
    }

    public override void OnCreate() => Application.FocusChanged += OnFocusChanged;

    protected override void OnDestroy() => Application.FocusChanged -= OnFocusChanged;

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus) lastSuspendTime = WallClock.UtcNow;
        else if (Platform.IsRealPhone && (WallClock.UtcNow - lastSuspendTime)?.TotalSeconds > LongestSuspension) FullRestart();
    }
}
