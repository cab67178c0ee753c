using System.Collections;
using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using VL2.Managers;

namespace VL2.DeveloperConsole;

/// <summary>Provides the console if the game was started in developer mode.</summary>
public sealed class WindowSystemConsoleManager : BaseManager<WindowSystemConsoleManager>
{
    private const Key OpeningKey = Key.Backquote;

    private CommandConsole? console;
    private volatile bool hasFailed;
    private bool hasWarned;

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (Application.isDeveloper)
        {
            console = new();
            console.Failed += () => hasFailed = true;
            console.Start();
        }
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (console == null) return;
        console.Update();
        console.meters.Update(deltaTime);
        if (Keyboard.WentDown(OpeningKey)) Turn();
        if (hasFailed && !hasWarned) Warn();
        else if (console.meters.areShown) ShowOverlay();
    }

    protected override void OnDestroy() => console?.Dispose();

    private void Turn()
    {
        if (WindowSystem.Find<ConsoleScreen>() is { } screen) screen.Hide();
        else if (WindowInput.Selected is not { isFocusable: true }) WindowSystem.Show<ConsoleScreen>(screen => screen.OnParametersPass(console!));
    }

    /// <summary>Shows a warning after the first exception. Later exceptions are only logged, so that they don't disturb the game.</summary>
    private void Warn()
    {
        hasWarned = true;
        Sound.Play("denied");
        ShowOverlay()?.Warn();
    }

    private PerformanceOverlay? ShowOverlay()
        => WindowSystem.Find<PerformanceOverlay>() ?? WindowSystem.Show<PerformanceOverlay>(screen => screen.OnParametersPass(console!.meters));
}
