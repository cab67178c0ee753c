using KX;

namespace Stage.Scene;

// The life of a node: created, started, enabled and disabled, updated, destroyed.
public partial class Node
{
    private bool created;
    private bool started;
    private bool isRoot;
    private bool markedForDestruction;

    /// <summary>Whether the node and its descendants may be drawn and updated.</summary>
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

    /// <summary>Whether the node is in a running tree and active, like all its ancestors. Only then is it updated.</summary>
    public bool isActiveInTree { get; private set; }

    /// <summary>Called once, when the node is first active in a running tree.</summary>
    protected virtual void OnCreated() { }

    /// <summary>Called once, before the first update.</summary>
    protected virtual void OnStarted() { }

    protected virtual void OnEnabled() { }
    protected virtual void OnDisabled() { }

    /// <summary>Called in every frame, with the seconds of game time since the last frame.</summary>
    protected virtual void Update(float elapsed) { }

    /// <summary>Called in every frame, after all updates and coroutines.</summary>
    protected virtual void LateUpdate(float elapsed) { }

    protected virtual void OnDestroyed() { }

    /// <summary>Called for every node that is destroyed. <see cref="OnDestroyed"/> is called only if <see cref="OnCreated"/> was.</summary>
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

    /// <param name="onError">Called for an error in one node, so that the others are still updated.</param>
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

    /// <summary>Starts and updates a new node and its children, so that they aren't drawn in an unfinished state.</summary>
    private void CatchUp(Action<Exception>? onError)
    {
        StartTree();
        UpdateTree(0, onError);
    }

    /// <summary>Updates <see cref="isActiveInTree"/> of the node and its descendants, and tells them about changes.</summary>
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
