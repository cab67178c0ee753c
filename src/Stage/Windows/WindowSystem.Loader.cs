namespace Stage.Windows;

// The loader, which lies over everything while the program waits for an answer.
public static partial class WindowSystem
{
    private static LayoutWindow? loader, fading;

    /// <summary>Makes the loader's window.</summary>
    public static Func<LayoutWindow> createLoader { get; set; } = () => new LoaderWindow();

    /// <summary>Until it is gone: whoever waits for that comes before everybody else.</summary>
    public static bool isLoaderShown => loader != null || fading is { state: WindowState.Hiding, IsDestroyed: false };

    /// <summary>Blocks everything until <see cref="HideLoader"/>. The callback runs when the loader covers the screen.</summary>
    public static LayoutWindow? ShowLoader(Action? onShown = null)
    {
        if (loader == null)
        {
            var created = createLoader();
            created.isOverlay = true;
            loader = created;
            if (!Open(created, null)) loader = null;
        }
        if (onShown != null) loader?.CallWhenShown(onShown);
        return loader;
    }

    /// <summary>The callback runs when the loader is gone, or at once when there is none.</summary>
    public static void HideLoader(Action? onHidden = null)
    {
        var shown = loader;
        (loader, fading) = (null, shown ?? fading);
        if (shown == null) onHidden?.Invoke();
        else if (shown.Children.Count == 0) shown.HideAtOnce(onHidden); // nobody has seen it
        else shown.Hide(onHidden);
    }

    private static void ResetLoader() => (loader, fading, createLoader) = (null, null, () => new LoaderWindow());
}
