using System.Text;
using KX;
using KX.Engine;
using Stage.Scene;
using Stage.Windows;

namespace Stage.Testing;

/// <summary>
/// Plays a person before a screen that nobody sees: opens windows, presses what is shown, lets time pass without waiting for it, and reads the
/// screen. All windows, listeners and routines of before are gone when it begins, and so is what a match has left out because the machine seemed too
/// slow for it. From then on chance brings the same every time.
/// </summary>
public sealed partial class Driver
{
    private const float FrameTime = 1 / 60f, SlowFrameTime = 1 / 6f;
    private const float LongestSettling = 10;

    public Driver(int width = 1280, int height = 720, float interfaceScale = 1)
    {
        GlobalRandom.Seed(1);
        Coroutines.StopAll();
        (Screen.detail, Screen.richness) = (1, 1);
        Resize(width, height, interfaceScale);
        WindowSystem.Reset(stage);
    }

    /// <summary>A test that doesn't play alone gives this to all others: to servers, and to the game for what it has to do with them.</summary>
    public static DriverClock? clock { get; set; }

    public FrameLoop stage { get; } = new();

    /// <summary>The size of the screen.</summary>
    public Vector2 pixels { get; private set; }

    /// <summary>Goes on with what is open on a screen of another size.</summary>
    public void Resize(int width, int height, float interfaceScale)
    {
        pixels = new(width, height);
        stage.Resize(pixels, interfaceScale);
    }

    /// <summary>Lets some seconds pass, and at least one frame.</summary>
    /// <param name="frameTime">Longer frames pass the time of a long match faster.</param>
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

    /// <summary>Lets time pass until every window has come or gone and nothing springs any more.</summary>
    public void Settle()
    {
        Run();
        for (var waited = 0f; waited < LongestSettling && IsMoving(); waited += FrameTime) Run();
    }

    /// <summary>Every window with what it shows, the topmost last.</summary>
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
            || WindowSystem.root.FindDown<WindowObject>(part => part.isActiveInTree && !part.motion.isResting) != null;

    private static IEnumerable<WindowObject> Shown(WindowObject part)
    {
        if (!part.active || part.alpha <= 0) return [];
        return part.Children.OfType<WindowObject>().SelectMany(Shown).Prepend(part);
    }
}
