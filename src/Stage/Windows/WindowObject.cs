using System.Diagnostics;
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;

namespace Stage.Windows;

/// <summary>
/// The base class of windows and their parts. It calls each life-cycle method for all parts as well, so an override must call its base.
/// </summary>
public abstract partial class WindowObject : PlacedNode
{
    private bool isInitialized;
    private bool isShown;
    private List<WorkWhileShown>? whileShown;

    /// <summary>The object's animations, which don't affect the layout.</summary>
    public Motion motion { get; } = new();

    /// <summary>The window that this object belongs to, or is.</summary>
    public LayoutWindow? window => FindInParents<LayoutWindow>();

    /// <summary>A description of what the object shows, for tests; null if there is none.</summary>
    public virtual string? description => null;

    /// <summary>Called once, after the layout was built and before the object is shown.</summary>
    public virtual void OnInit()
    {
        isInitialized = true;
        ForEachPart(part => part.OnInit());
    }

    /// <summary>Called before the object is destroyed. A window is only destroyed by the callback, which an override can run later.</summary>
    public virtual void OnDeinit(Action? callback)
    {
        isInitialized = false;
        ForEachPart(part => part.OnDeinit(null));
        callback?.Invoke();
    }

    public virtual void OnShowBegin()
    {
        isShown = true;
        ForEachPart(part => part.OnShowBegin());
        BeginShown();
    }

    public virtual void OnShowEnd() => ForEachPart(part => part.OnShowEnd());

    public virtual void OnHideBegin()
    {
        isShown = false;
        EndShown();
        ForEachPart(part => part.OnHideBegin());
    }

    public virtual void OnHideEnd() => ForEachPart(part => part.OnHideEnd());
    public virtual void OnWindowLayoutComplete() => ForEachPart(part => part.OnWindowLayoutComplete());
    public virtual void OnWindowOpen() => ForEachPart(part => part.OnWindowOpen());
    public virtual void OnWindowActive() => ForEachPart(part => part.OnWindowActive());
    public virtual void OnWindowInactive() => ForEachPart(part => part.OnWindowInactive());
    public virtual void OnLocalizationChanged() => ForEachPart(part => part.OnLocalizationChanged());

    /// <summary>Adds a part. If this object is already initialized or shown, the part is initialized or shown as well.</summary>
    public T AddPart<T>(T part) where T : WindowObject
    {
        Add(part);
        if (isInitialized && !part.isInitialized) part.OnInit();
        if (!isShown || part.isShown) return part;
        part.OnShowBegin();
        if (window?.state == WindowState.Shown) part.OnShowEnd();
        return part;
    }

    /// <summary>Runs the remaining life-cycle methods of a part and destroys it. Its space is free at once.</summary>
    public void RemovePart(WindowObject part)
    {
        if (part.isShown)
        {
            part.OnHideBegin();
            part.OnHideEnd();
        }
        if (part.isInitialized) part.OnDeinit(null);
        part.Detach();
        part.Destroy();
    }

    /// <summary>
    /// Runs <paramref name="begin"/> as soon as the object's window is being shown, and <paramref name="end"/> when the window starts to hide or the
    /// object is destroyed. Useful to subscribe to events.
    /// </summary>
    public void WhileShown(Action begin, Action end)
    {
        var work = new WorkWhileShown(begin, end);
        (whileShown ??= []).Add(work);
        if (isShown) work.Begin();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        motion.Step(Frame.UnscaledDeltaTime);
    }

    public override void DrawTree(Painter painter)
    {
        if (motion.isPlain)
        {
            base.DrawTree(painter);
            return;
        }
        if (motion.alpha <= 0) return;
        painter.Push(motion.Around(new(position.x, position.y, size.x, size.y)), motion.alpha);
        base.DrawTree(painter);
        painter.Pop();
    }

    protected override void OnLeft()
    {
        if (isShown) EndShown();
        isShown = false;
    }

    private void BeginShown() => whileShown?.ForEach(work => work.Begin());

    private void EndShown() => whileShown?.ForEach(work => work.End());

    private void ForEachPart(Action<WindowObject> step)
    {
        using var all = ListPool<Node>.Get(Children);
        foreach (var child in all)
            if (child is WindowObject part && part.parent == this) step(part); // an earlier part may have removed it
    }

    private sealed class WorkWhileShown(Action begin, Action end)
    {
        private readonly StackTrace? origin = CallbackTable.GetOrigin();
        private int handle;
        private bool hasBegun;

        public void Begin()
        {
            hasBegun = true;
            handle = CallbackTable.Register(origin);
            begin();
        }

        /// <summary>Does nothing if <see cref="Begin"/> hasn't run, which can happen after an error in another part.</summary>
        public void End()
        {
            if (!hasBegun) return;
            hasBegun = false;
            CallbackTable.Unregister(handle);
            end();
        }
    }
}
