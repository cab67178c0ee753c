namespace Stage.Windows.Modules;

/// <summary>
/// An ability that any window can be given: it goes through the life of its window like a part of the layout. Found by its class with <see
/// cref="LayoutWindow.GetModule"/>.
/// </summary>
public abstract class WindowModule : WindowComponent
{
    public bool enabled { get; set; } = true;
}

/// <summary>Closes the window when a press goes beside its content, and on the back key.</summary>
public sealed class BackgroundCloseable : WindowModule
{
    private readonly BackButtonBehaviour back = new() { action = BackAction.Hide };

    /// <summary>Whether a press beside the content does nothing, where the window tells something that doesn't come again.</summary>
    public bool onlyByKey { get; init; }

    /// <summary>Asks the player first, and closes the window if they mean it; null as long as there is nothing to ask.</summary>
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
