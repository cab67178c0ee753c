using KX;

namespace VL2.Learning;

/// <summary>A place in a graph. Whoever has it can go on to others.</summary>
public abstract class Node<T> where T : Node<T>
{
    /// <summary>The nodes that lead to this one, and those to which it leads.</summary>
    public List<T> prev { get; } = [];
    public List<T> next { get; } = [];

    /// <summary>The column and row in the graph.</summary>
    public Vector2 place { get; set; }

    /// <summary>Whether the player has the node, so that it counts for what it leads to.</summary>
    public abstract bool isReached { get; }

    public void LinkTo(T node)
    {
        next.Add(node);
        node.prev.Add((T)this);
    }
}
