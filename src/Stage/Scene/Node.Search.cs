namespace Stage.Scene;

// Finding nodes by type, including inactive ones.
public partial class Node
{
    /// <summary>This node or its nearest ancestor of the type.</summary>
    public T? FindInParents<T>() where T : class
    {
        for (var node = this; node != null; node = node.parent)
            if (node is T found) return found;
        return null;
    }

    /// <summary>The first node of the type that fits the condition: this one or a descendant, depth first.</summary>
    public T? FindInChildren<T>(Func<T, bool>? fits = null) where T : class
    {
        if (this is T self && fits?.Invoke(self) != false) return self;
        foreach (var child in children)
            if (child.FindInChildren(fits) is { } found) return found;
        return null;
    }

    /// <summary>All nodes of the type: this one and its descendants, depth first.</summary>
    public List<T> FindAllInChildren<T>() where T : class
    {
        var found = new List<T>();
        AddAllInChildren(found);
        return found;
    }

    private void AddAllInChildren<T>(List<T> found) where T : class
    {
        if (this is T self) found.Add(self);
        foreach (var child in children) child.AddAllInChildren(found);
    }
}
