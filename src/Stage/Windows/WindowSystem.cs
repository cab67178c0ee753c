using KX;
using KX.Engine;
using Stage.Scene;

namespace Stage.Windows;

/// <summary>Opens, stacks and closes windows.</summary>
public static class WindowSystem
{
    private static readonly List<Func<LayoutWindow, bool>> validations = [];

    public static event Action<LayoutWindow>? WindowOpened;
    public static event Action<LayoutWindow>? WindowClosed;

    /// <summary>The node that holds all windows, the topmost last.</summary>
    public static Node root { get; private set; } = new WindowRoot();

    /// <summary>The area for windows, in stage units.</summary>
    public static Rect screen => new(0, 0, root.parent?.size.x ?? 0, root.parent?.size.y ?? 0);

    /// <summary>Whether there is little vertical space, because the player has chosen a large interface.</summary>
    public static bool isScreenLow => screen.height < 560;

    /// <summary>The scale at which things keep their normal size, even if the player has chosen a larger interface.</summary>
    public static float usualScale => MathF.Min(1, MathF.Min(screen.width / FrameLoop.minStageSize.x, screen.height / FrameLoop.minStageSize.y));

    /// <summary>The scale at which things grow with the interface, but at most to this multiple of their normal size.</summary>
    public static float GetLimitedScale(float most) => MathF.Min(1, most * usualScale);

    /// <summary>The factor by which text on panels with the <see cref="usualScale"/> must grow to have the size that the player has chosen.</summary>
    /// <param name="most">The largest factor for which the panel has space.</param>
    public static float GetTextScale(float most) => MathF.Min(1 / usualScale, most);

    /// <summary>All windows on the screen, the topmost last.</summary>
    public static IEnumerable<LayoutWindow> Windows => root.Children.OfType<LayoutWindow>().Where(window => window.isOnScreen);

    /// <summary>The windows that aren't fully covered, the topmost first.</summary>
    public static IEnumerable<LayoutWindow> VisibleWindows
    {
        get
        {
            foreach (var window in Windows.Reverse())
            {
                yield return window;
                if (window.hidesAllBelow) break;
            }
        }
    }

    /// <summary>The topmost window. Overlays don't count.</summary>
    public static LayoutWindow? Current
    {
        get
        {
            for (var i = root.Children.Count - 1; i >= 0; i--) // called in each frame, so it avoids allocations
                if (root.Children[i] is LayoutWindow { isOnScreen: true, isOverlay: false } window) return window;
            return null;
        }
    }

    /// <summary>The topmost open window of this class.</summary>
    public static T? Find<T>() where T : LayoutWindow
    {
        for (var i = root.Children.Count - 1; i >= 0; i--) // called several times per frame, so it avoids allocations
            if (root.Children[i] is T { isOnScreen: true } window) return window;
        return null;
    }

    public static bool IsOpen<T>() where T : LayoutWindow => Find<T>() != null;

    /// <summary>Removes all windows and listeners. New windows open on <paramref name="stage"/>.</summary>
    public static void Reset(FrameLoop stage)
    {
        root.DestroyNow();
        root = stage.root.Add(new WindowRoot { name = "windows" });
        validations.Clear();
        WindowOpened = WindowClosed = null;
        WindowInput.Reset(stage);
        stage.BeforeDrawing += ((WindowRoot)root).LayOut;
    }

    /// <summary>Opens a new window. <paramref name="onParametersPass"/> runs before the window is built.</summary>
    /// <param name="onParametersPass">Null for a window without parameters.</param>
    /// <param name="onEnd">Called with the window's result, if it reports one.</param>
    /// <returns>Null if a validation has rejected the window.</returns>
    public static T? Show<T>(Action<T>? onParametersPass = null, Action<int>? onEnd = null) where T : LayoutWindow, new()
    {
        var window = ABTestVariants.Create<T>();
        window.onEnd = onEnd;
        return Open(window, onParametersPass) ? window : null;
    }

    /// <summary>Adds a condition that is checked before a window opens. If it returns false, the window isn't shown.</summary>
    public static void AddShowValidation(Func<LayoutWindow, bool> validation) => validations.Add(validation);

    public static void RemoveShowValidation(Func<LayoutWindow, bool> validation) => validations.Remove(validation);

    /// <summary>Closes all windows except those to keep, and calls back when the last one is gone.</summary>
    public static void HideAll(Action? onHidden = null, bool atOnce = false, params LayoutWindow?[] keep)
    {
        // From the bottom up, so that no window becomes the topmost one just before it closes.
        Utilities.CallInSequence(onHidden, root.Children.OfType<LayoutWindow>().Where(window => !keep.Contains(window)), (window, done) =>
        {
            if (atOnce) HideAtOnce(window, done);
            else window.Hide(done);
        });
    }

    /// <summary>
    /// Hides a window without animation. If that fails, destroys it anyway, because an error must not keep the program from starting over.
    /// </summary>
    private static void HideAtOnce(LayoutWindow window, Action onHidden)
    {
        try
        {
            window.HideAtOnce(onHidden);
        }
        catch (Exception error)
        {
            Log.Error($"{window.GetType().Name} failed while it was closing", error);
            window.Destroy();
            onHidden();
        }
    }

    internal static bool Open<T>(T window, Action<T>? onParametersPass = null) where T : LayoutWindow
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
            window.DestroyNow(); // a window that failed to open must not stay
            throw;
        }
        return true;
    }

    /// <summary>Adds an overlay above all windows, and any other window just below the overlays.</summary>
    private static void AddOnTop(LayoutWindow window)
    {
        var place = root.Children.Count;
        while (!window.isOverlay && place > 0 && root.Children[place - 1] is LayoutWindow { isOverlay: true }) place--;
        root.Insert(place, window);
    }

    /// <summary>Deactivates covered windows and activates the topmost one.</summary>
    internal static void UpdateActiveWindow()
    {
        var current = Current;
        foreach (var window in root.Children.OfType<LayoutWindow>().ToArray())
            if (window != current && window.activeState == ActiveState.Active) window.SetActive(false);
        if (current is { activeState: not ActiveState.Active } && current == Current) current.SetActive(true);
    }

    internal static void RaiseOpened(LayoutWindow window) => WindowOpened?.Invoke(window);
    internal static void RaiseClosed(LayoutWindow window) => WindowClosed?.Invoke(window);
}
