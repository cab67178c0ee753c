namespace Stage.Windows;

// What everybody may hear. Listeners may come and go while an event runs.
public static partial class WindowSystem
{
    public static event Action<LayoutWindow>? WindowOpened;

    /// <summary>A window is on top: newly opened, or no longer covered.</summary>
    public static event Action<LayoutWindow>? WindowActivated;

    public static event Action<LayoutWindow>? WindowClosed;

    /// <summary>Any press anywhere, before anything else hears of it.</summary>
    public static event Action<PointerEvent>? PointerDown;

    /// <summary>Any release anywhere, before anything else hears of it.</summary>
    public static event Action<PointerEvent>? PointerUp;

    /// <summary>Somebody has pressed words that lead to this, such as "library://12".</summary>
    public static event Action<string>? LinkPressed;

    /// <summary>Leads where such words do. What nobody knows leads nowhere.</summary>
    public static void FollowLink(string target) => LinkPressed?.Invoke(target);

    internal static void RaiseOpened(LayoutWindow window) => WindowOpened?.Invoke(window);
    internal static void RaiseClosed(LayoutWindow window) => WindowClosed?.Invoke(window);
    internal static void RaisePointerDown(PointerEvent press) => PointerDown?.Invoke(press);
    internal static void RaisePointerUp(PointerEvent release) => PointerUp?.Invoke(release);

    private static void ResetEvents()
    {
        WindowOpened = WindowActivated = WindowClosed = null;
        PointerDown = PointerUp = null;
        LinkPressed = null;
    }
}
