namespace Stage.Scene;

// Finding other nodes by their class, inactive ones included.
public partial class Node
{
    /// <summary>The nearest node of the class: this one or one above it.</summary>
    public T? FindUp<T>() where T : class
    {
        for (var node = this; node != null; node = node.parent)
            if (node is T found) return found;
        return null;
    }

    /// <summary>The first node of the class that fits: this one or one below it, depth first.</summary>
    public T? FindDown<T>(Func<T, bool>? fits = null) where T : class
    {
        if (this is T self && fits?.Invoke(self) != false) return self;
        foreach (var child in children)
            if (child.FindDown(fits) is { } found) return found;
        return null;
    }

    /// <summary>Every node of the class: this one and those below it, depth first.</summary>
    public List<T> FindAllDown<T>() where T : class
    {
        var found = new List<T>();
        AddAllDown(found);
        return found;
    }

    private void AddAllDown<T>(List<T> found) where T : class
    {
        if (this is T self) found.Add(self);
        foreach (var child in children) child.AddAllDown(found);
    }
}
