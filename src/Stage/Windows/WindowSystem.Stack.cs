namespace Stage.Windows;

// Which windows are open, and which of them is on top.
public static partial class WindowSystem
{
    /// <summary>All windows on the screen, the topmost last.</summary>
    public static IEnumerable<LayoutWindow> Windows => root.Children.OfType<LayoutWindow>().Where(window => window.isOnScreen);

    /// <summary>Those of which the player sees something, the topmost first.</summary>
    public static IEnumerable<LayoutWindow> SeenWindows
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
            for (var i = root.Children.Count - 1; i >= 0; i--) // asked every frame, so without garbage
                if (root.Children[i] is LayoutWindow { isOnScreen: true, isOverlay: false } window) return window;
            return null;
        }
    }

    /// <summary>The topmost open window of this class.</summary>
    public static T? Find<T>() where T : LayoutWindow => Windows.OfType<T>().LastOrDefault();

    public static bool IsOpen<T>() where T : LayoutWindow => Find<T>() != null;

    /// <summary>Closes all windows but those to be kept, and calls back when the last is gone.</summary>
    public static void HideAll(Action? onHidden = null, bool atOnce = false, params LayoutWindow?[] keep)
    {
        var closing = root.Children.OfType<LayoutWindow>().Where(window => !keep.Contains(window)).ToArray();
        var open = closing.Length;
        if (open == 0) onHidden?.Invoke();
        foreach (var window in closing) // from below, so that none comes to the top just to vanish
        {
            if (atOnce) window.HideAtOnce(CountDown);
            else window.Hide(CountDown);
        }

        void CountDown()
        {
            if (--open == 0) onHidden?.Invoke();
        }
    }

    /// <summary>Tells windows that they are covered, and the one on top that it is there.</summary>
    internal static void UpdateActiveWindow()
    {
        var current = Current;
        foreach (var window in root.Children.OfType<LayoutWindow>().ToArray())
            if (window != current && window.activeState == ActiveState.Active) window.SetActive(false);
        if (current is not { activeState: not ActiveState.Active } || current != Current) return;
        current.SetActive(true);
        WindowActivated?.Invoke(current);
    }
}
