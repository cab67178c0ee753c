using KX.Engine;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>Lies over everything while the program waits for an answer.</summary>
public static class Loader
{
    private static LayoutWindow? shown, fading;

    /// <summary>Whether the loader is still seen. Until it has gone nobody presses anything, and nothing opens by itself.</summary>
    public static bool isShown => shown != null || fading is { state: WindowState.Hiding };

    /// <summary>Blocks everything until <see cref="Hide"/>. The callback runs when the loader covers the screen.</summary>
    public static LayoutWindow? Show(Action? onShown = null)
    {
        if (shown == null)
        {
            var created = new LoaderWindow { isOverlay = true };
            shown = created; // so that nobody opens another one meanwhile
            if (!WindowSystem.Open(created)) shown = null;
        }
        if (onShown != null) shown?.CallWhenShown(onShown);
        return shown;
    }

    /// <summary>Lets everybody go on. The callback runs at once: the shade of a popup comes while that of the loader goes.</summary>
    public static void Hide(Action? onHidden = null)
    {
        var hidden = shown;
        (shown, fading) = (null, hidden ?? fading);
        if (hidden?.Children.Count == 0) hidden.HideAtOnce(); // nobody has seen it
        else hidden?.Hide();
        onHidden?.Invoke();
    }

    /// <summary>The window is gone, whoever has taken it away.</summary>
    internal static void Forget(LayoutWindow gone)
    {
        if (shown == gone) shown = null;
        if (fading == gone) fading = null;
    }
}

/// <summary>
/// The plain loader: it covers everything at once, but only those who have to wait for a while see it: a shade, and a ring of dots that runs round.
/// </summary>
public sealed class LoaderWindow : LayoutWindow
{
    /// <summary>
    /// Seconds until it is seen. People have felt and heard their press, and most answers come earlier, also from the other side of the world: the
    /// screen would get dark and bright again at each of them.
    /// </summary>
    private const float TimeToDarken = 0.8f;

    private float waited;

    protected override void BuildLayout(Ui ui) { }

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
