using System.Collections;
using KX;
using KX.Engine;
using Stage.Scene;
using Stage.Windows;
using VL2.Managers;

namespace VL2.Starter;

/// <summary>Loads the managers behind the splash, opens the first screen, and from then on lets the managers tick.</summary>
public sealed class SplashLoader : Node
{
    private readonly Action showFirstScreen;

    /// <param name="showFirstScreen">Called again after a full restart.</param>
    public SplashLoader(Action showFirstScreen) => (this.showFirstScreen, instance) = (showFirstScreen, this);

    public static SplashLoader? instance { get; private set; }

    public void Load() => RoutineRunner.Start(LoadManagers(), this);

    protected override void OnStarted() => Load();

    protected override void Update(float elapsed)
    {
        if (Managers.Managers.GetState() == State.Complete) Managers.Managers.UpdateTick(Frame.UnscaledDeltaTime);
    }

    protected override void OnDestroyed() => instance = null;

    private IEnumerator LoadManagers()
    {
        GameManager.Setup();
        var splash = WindowSystem.Show<SplashScreen>();
        yield return null; // the first picture comes before everything that takes time
        yield return GameManager.WaitForStart(Tell);
        yield return GameManager.WaitForStartLate(Tell);
        yield return GameManager.WaitForStartAfterAuthPreBlock();
        yield return GameManager.WaitForStartAfterAuthBlock();
        yield return GameManager.WaitForStartAfterAuth();
        GameManager.OnGameLoaded();
        showFirstScreen();
        // The splash stays until the first screen covers it, so that what both show doesn't flicker.
        Coroutines.RunWaitSeconds(() => splash?.HideAtOnce(), Theme.showTime);

        void Tell(IManager manager, float progress) => splash?.Tell(manager.GetCaption(), progress);
    }
}
