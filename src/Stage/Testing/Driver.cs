using System.Text;
using KX;
using KX.Engine;
using Stage.Scene;
using Stage.Windows;

namespace Stage.Testing;

/// <summary>
/// Simulates a user without a real screen: clicks what is shown, advances time without waiting, and reads the screen. Creating a driver closes all
/// windows, stops all coroutines and resets the graphics quality. It also seeds the random numbers, so that they are the same in every run.
/// </summary>
public sealed partial class Driver
{
    private const float FrameTime = 1 / 60f, SlowFrameTime = 1 / 6f;
    private const float LongestSettling = 10;

    public Driver(int width = 1280, int height = 720, float interfaceScale = 1)
    {
        GlobalRandom.Seed(1);
        Coroutines.StopAll();
        (Screen.detail, Screen.particleDensity) = (1, 1);
        Resize(width, height, interfaceScale);
        WindowSystem.Reset(stage);
    }

    /// <summary>The simulated clock that drivers advance; null if nothing needs one.</summary>
    public static DriverClock? clock { get; set; }

    public FrameLoop stage { get; } = new();

    /// <summary>The size of the screen in pixels.</summary>
    public Vector2 pixels { get; private set; }

    /// <summary>Changes the size of the screen. Windows stay open.</summary>
    public void Resize(int width, int height, float interfaceScale)
    {
        pixels = new(width, height);
        stage.Resize(pixels, interfaceScale);
    }

    /// <summary>Runs frames for this many seconds, at least one frame.</summary>
    /// <param name="frameTime">The length of a frame. Longer frames get through a long match faster.</param>
    public void Run(float seconds = 0, float frameTime = FrameTime)
    {
        do
        {
            clock?.Pass();
            stage.Step(frameTime);
            stage.End();
            seconds -= frameTime;
        } while (seconds > 0.0001f);
    }

    /// <summary>Runs frames until no window is opening or closing and all parts have stopped moving, but for at most 10 seconds.</summary>
    public void Settle()
    {
        Run();
        for (var waited = 0f; waited < LongestSettling && IsMoving(); waited += FrameTime) Run();
    }

    /// <summary>Lists every window with its contents, the topmost last.</summary>
    public string Dump()
    {
        var text = new StringBuilder();
        foreach (var window in WindowSystem.Windows)
        {
            text.Append($"{window.GetType().Name} [{window.state}, {window.activeState}]\n");
            foreach (var part in Shown(window))
                if (part.description is { } description) text.Append($"  {description}\n");
        }
        return text.ToString();
    }

    private static bool IsMoving()
        => WindowSystem.root.Children.OfType<LayoutWindow>().Any(window => window.state != WindowState.Shown)
            || WindowSystem.Current is { isHardlySeen: true }
            || WindowSystem.root.FindInChildren<WindowObject>(part => part.isActiveInTree && !part.motion.isResting) != null;

    private static IEnumerable<WindowObject> Shown(WindowObject part)
    {
        if (!part.active || part.alpha <= 0) return [];
        return part.Children.OfType<WindowObject>().SelectMany(Shown).Prepend(part);
    }
}
