using KX;

namespace Stage.Scene;

// The life of a node: created, started, enabled and disabled, updated, destroyed.
public partial class Node
{
    private bool created;
    private bool started;
    private bool isRoot;
    private bool markedForDestruction;

    /// <summary>Whether the node may be drawn and updated. If it is inactive, so is everything below it.</summary>
    public bool active
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            UpdateEnabled();
        }
    } = true;

    /// <summary>Whether the node and all its ancestors are active, up to the root of a running tree. Only then is it updated and drawn.</summary>
    public bool isActiveInTree { get; private set; }

    /// <summary>Called once, when the node is first active in a running tree.</summary>
    protected virtual void OnCreated() { }

    /// <summary>Called once, before the first update.</summary>
    protected virtual void OnStarted() { }

    protected virtual void OnEnabled() { }
    protected virtual void OnDisabled() { }

    /// <summary>Called in every frame, with the game time since the last one in seconds.</summary>
    protected virtual void Update(float elapsed) { }

    /// <summary>Called in every frame, after all updates and coroutines.</summary>
    protected virtual void LateUpdate(float elapsed) { }

    protected virtual void OnDestroyed() { }

    /// <summary>Called just before <see cref="OnDestroyed"/>, and also for a node that has never been active.</summary>
    protected virtual void OnLeft() { }

    /// <summary>Destroys the node and its children at the end of this frame.</summary>
    public void Destroy()
    {
        if (markedForDestruction || IsDestroyed) return;
        markedForDestruction = true;
        FrameLoop.Doomed.Enqueue(this);
    }

    /// <summary>Destroys the node and its children at once.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed) return;
        Detach();
        Finish();
    }

    internal void MakeRoot()
    {
        isRoot = true;
        UpdateEnabled();
    }

    internal void StartTree()
    {
        if (!isActiveInTree) return;
        if (!started)
        {
            started = true;
            OnStarted();
        }
        for (var i = 0; i < children.Count; i++) children[i].StartTree();
    }

    /// <param name="onError">Called for an error in one node; the others are still updated.</param>
    internal void UpdateTree(float elapsed, Action<Exception>? onError)
    {
        if (!isActiveInTree) return;
        try
        {
            if (started) Update(elapsed);
        }
        catch (Exception error) when (onError != null)
        {
            onError(error);
        }
        for (var i = 0; i < children.Count; i++) children[i].UpdateTree(elapsed, onError);
    }

    /// <inheritdoc cref="UpdateTree"/>
    internal void LateUpdateTree(float elapsed, Action<Exception>? onError)
    {
        if (!isActiveInTree) return;
        try
        {
            if (!started) CatchUp(onError);
            if (isActiveInTree) LateUpdate(elapsed);
        }
        catch (Exception error) when (onError != null)
        {
            onError(error);
        }
        for (var i = 0; i < children.Count; i++) children[i].LateUpdateTree(elapsed, onError);
    }

    /// <summary>
    /// Starts and updates a node that was added during the updates, together with its children. Otherwise it would be drawn once in an unfinished
    /// state.
    /// </summary>
    private void CatchUp(Action<Exception>? onError)
    {
        StartTree();
        UpdateTree(0, onError);
    }

    /// <summary>Enables or disables this node and its children after a change.</summary>
    private void UpdateEnabled()
    {
        var now = active && (isRoot || parent is { isActiveInTree: true });
        if (now && !created)
        {
            created = true;
            OnCreated();
        }
        if (now != isActiveInTree)
        {
            isActiveInTree = now;
            if (now) OnEnabled();
            else OnDisabled();
        }
        using var all = ListPool<Node>.Get(children);
        foreach (var child in all) child.UpdateEnabled();
    }

    private void Finish()
    {
        using var all = ListPool<Node>.Get(children);
        foreach (var child in all) child.Finish();
        children.Clear();
        OnLeft();
        if (created) OnDestroyed();
        IsDestroyed = true;
        parent = null;
    }
}
