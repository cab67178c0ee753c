namespace Stage.Windows.Modules;

/// <summary>
/// A feature that can be added to any window. It has the same life cycle as a part of the layout, and is found by its type with
/// <see cref="LayoutWindow.GetModule"/>.
/// </summary>
public abstract class WindowModule : WindowComponent
{
    public bool enabled { get; set; } = true;
}

/// <summary>Closes the window on a click beside its content, and on the back key.</summary>
public sealed class BackgroundCloseable : WindowModule
{
    private readonly BackButtonBehaviour back = new() { action = BackAction.Hide };

    /// <summary>Whether a click beside the content is ignored, for windows with information that isn't shown again.</summary>
    public bool onlyByKey { get; init; }

    /// <summary>Closes the window in another way, such as after a question to the player; null if it only has to be hidden.</summary>
    public Action? ask { get; set; }

    public override void OnInit()
    {
        base.OnInit();
        if (!onlyByKey) window!.BackgroundClicked += Close;
        back.callback = Close;
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (enabled) back.Step(window);
    }

    private void Close()
    {
        if (!enabled) return;
        if (ask != null) ask();
        else back.HandleTap(window);
    }
}
