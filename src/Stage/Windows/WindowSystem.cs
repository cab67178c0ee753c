using KX;
using Stage.Scene;

namespace Stage.Windows;

/// <summary>Opens, stacks and closes windows. There is one for the program.</summary>
public static partial class WindowSystem
{
    private static readonly List<Func<LayoutWindow, bool>> validations = [];

    /// <summary>The node that holds all windows, the topmost last.</summary>
    public static Node root { get; private set; } = new WindowRoot();

    /// <summary>What windows fill, in units of the stage.</summary>
    public static Rect screen => new(0, 0, root.parent?.size.x ?? 0, root.parent?.size.y ?? 0);

    /// <summary>There is no room for all that could be shown: the window is low, or the player has chosen a large interface.</summary>
    public static bool isLow => screen.height < 560;

    /// <summary>What has this scale is as large as for players who haven't chosen a larger interface.</summary>
    public static float usualScale => MathF.Min(1, MathF.Min(screen.width / FrameLoop.smallestStage.x, screen.height / FrameLoop.smallestStage.y));

    /// <summary>Starts without any windows and listeners on a stage. A program does so once, each test anew.</summary>
    public static void Reset(FrameLoop stage)
    {
        root.DestroyNow();
        root = stage.root.Add(new WindowRoot { name = "windows" });
        validations.Clear();
        ResetEvents();
        ResetLoader();
        ResetInput(stage);
        stage.BeforeDrawing += ((WindowRoot)root).LayOut;
    }

    /// <summary>Shows a new window. The callback passes its parameters, before anything else happens to it.</summary>
    /// <param name="onParametersPass">Without it the window starts with none.</param>
    /// <param name="onEnd">Hears how the window has ended, from those that tell.</param>
    /// <returns>Nothing when a validation refuses the window.</returns>
    public static T? Show<T>(Action<T>? onParametersPass = null, Action<int>? onEnd = null) where T : LayoutWindow, new()
    {
        var window = new T { onEnd = onEnd };
        return Open(window, onParametersPass) ? window : null;
    }

    /// <summary>Asked before each show. Where one answers no, nothing is shown.</summary>
    public static void AddShowValidation(Func<LayoutWindow, bool> validation) => validations.Add(validation);

    public static void RemoveShowValidation(Func<LayoutWindow, bool> validation) => validations.Remove(validation);

    private static bool Open<T>(T window, Action<T>? onParametersPass) where T : LayoutWindow
    {
        foreach (var allows in validations.ToArray())
            if (!allows(window)) return false;
        if (onParametersPass == null) window.OnEmptyPass();
        else onParametersPass(window);
        WeakReferenceInfo.Register(window, withStack: false, withExtraInfo: true);
        AddOnTop(window);
        try
        {
            window.Open();
        }
        catch
        {
            window.DestroyNow(); // or it would block all below it, unseen
            throw;
        }
        return true;
    }

    /// <summary>Overlays stay above all others.</summary>
    private static void AddOnTop(LayoutWindow window)
    {
        var place = root.Children.Count;
        while (!window.isOverlay && place > 0 && root.Children[place - 1] is LayoutWindow { isOverlay: true }) place--;
        root.Insert(place, window);
    }
}
