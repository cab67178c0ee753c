using Stage.Scene;

namespace Stage.Windows;

/// <summary>
/// What windows and their components have in common: the steps of a window's life, a place in the layout, and appearing
/// and vanishing. Each step runs for the parts below as well, so an override calls its base first and then finds the parts ready.
/// </summary>
public abstract partial class WindowObject : Node
{
    protected WindowObject() => box = new(ForgetSizes);

    public Tag tag { get; set; }

    public Box box { get; }

    /// <summary>The window that this object belongs to, or is.</summary>
    public LayoutWindow? window => FindUp<LayoutWindow>();

    /// <summary>What it shows, in words for a reader; nothing for what only holds others.</summary>
    public virtual string? description => null;

    /// <summary>Once the layout stands, before the first show.</summary>
    public virtual void OnInit()
    {
        isInitialized = true;
        ForParts(part => part.OnInit());
    }

    /// <summary>When the window is destroyed. Whoever needs time before that calls back when done.</summary>
    public virtual void OnDeinit(Action? callback)
    {
        isInitialized = false;
        ForParts(part => part.OnDeinit(null));
        callback?.Invoke();
    }

    public virtual void OnShowBegin()
    {
        isShown = true;
        ForParts(part => part.OnShowBegin());
        BeginShown();
    }

    public virtual void OnShowEnd() => ForParts(part => part.OnShowEnd());

    public virtual void OnHideBegin()
    {
        isShown = false;
        EndShown();
        ForParts(part => part.OnHideBegin());
    }

    public virtual void OnHideEnd() => ForParts(part => part.OnHideEnd());
    public virtual void OnWindowLayoutComplete() => ForParts(part => part.OnWindowLayoutComplete());
    public virtual void OnWindowOpen() => ForParts(part => part.OnWindowOpen());
    public virtual void OnWindowActive() => ForParts(part => part.OnWindowActive());
    public virtual void OnWindowInactive() => ForParts(part => part.OnWindowInactive());
    public virtual void OnLocalizationChanged() => ForParts(part => part.OnLocalizationChanged());

    protected override void OnDestroyed()
    {
        if (isShown) EndShown();
        isShown = false;
        base.OnDestroyed();
    }

    private void ForParts(Action<WindowObject> step)
    {
        foreach (var child in Children.ToArray())
            if (child is WindowObject part && part.parent == this) step(part); // an earlier one may have removed it
    }
}
