using KX.Engine;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>Blocks input while the program waits, for example for the server.</summary>
public static class Loader
{
    private static LayoutWindow? shown, fading;

    /// <summary>Whether the loader is open or still fading out. Meanwhile all parts ignore input.</summary>
    public static bool isShown => shown != null || fading is { state: WindowState.Hiding };

    /// <summary>Blocks input until <see cref="Hide"/>. The callback runs once the loader window is open.</summary>
    public static LayoutWindow? Show(Action? onShown = null)
    {
        if (shown == null)
        {
            var created = new LoaderWindow { isOverlay = true };
            shown = created; // set first, so that nothing opens a second loader in the meantime
            if (!WindowSystem.Open(created)) shown = null;
        }
        if (onShown != null) shown?.CallWhenShown(onShown);
        return shown;
    }

    /// <summary>Closes the loader. The callback runs at once, so that a popup can fade in while the loader fades out.</summary>
    public static void Hide(Action? onHidden = null)
    {
        var hidden = shown;
        (shown, fading) = (null, hidden ?? fading);
        if (hidden?.Children.Count == 0) hidden.HideAtOnce(); // the loader wasn't visible yet
        else hidden?.Hide();
        onHidden?.Invoke();
    }

    /// <summary>Called when a loader window is gone, for whatever reason.</summary>
    internal static void Forget(LayoutWindow gone)
    {
        if (shown == gone) shown = null;
        if (fading == gone) fading = null;
    }
}

/// <summary>The window of the loader. It becomes visible only after a while, as a popup with a ring of dots.</summary>
public sealed class LoaderWindow : LayoutWindow
{
    /// <summary>Seconds until the loader becomes visible. Most responses arrive earlier, and the screen would flicker at each of them.</summary>
    private const float TimeToDarken = 0.8f;

    private float waited;

    protected override void BuildLayout(UiBuilder ui) { }

    protected override void OnLeft()
    {
        base.OnLeft();
        Loader.Forget(this);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var before = waited;
        waited += Frame.UnscaledDeltaTime;
        if (before < TimeToDarken && waited >= TimeToDarken) AddPart(new PopupComponent(200, new WaitingComponent().Align(Align.Center)));
    }
}
