using KX;

namespace VL2.Learning;

/// <summary>A graph whose nodes are placed on a grid.</summary>
public class Graph<T>(T[] nodes) where T : GraphNode<T>
{
    /// <summary>The distance from a node's centre, in cells, within which a link would cross the node.</summary>
    private const float Clearance = 0.3f;

    private readonly Dictionary<(T from, T to), Vector2?> bends = [];

    public T[] nodes { get; } = nodes;

    /// <summary>The number of columns and rows.</summary>
    public Vector2 size { get; private set; } = Vector2.one;

    /// <summary>Gives each node its place on a grid.</summary>
    public void Place(Vector2 size, Func<T, Vector2> find)
    {
        this.size = size;
        foreach (var node in nodes) node.place = find(node);
        bends.Clear();
    }

    /// <summary>Returns the point at which a link bends to avoid another node; null if it is straight.</summary>
    public Vector2? GetBend(T from, T to)
        => bends.TryGetValue((from, to), out var known) ? known : bends[(from, to)] = FindBend(from, to); // cached because links are drawn each frame

    private Vector2? FindBend(T from, T to)
    {
        var delta = to.place - from.place;
        if (!Array.Exists(nodes, other => other != from && other != to && Hides(other.place - from.place))) return null;
        var middle = from.place + delta / 2;
        var aside = new Vector2(-delta.y, delta.x).normalized / 2;
        return Vector2.Dot(aside, (size - Vector2.one) / 2 - middle) < 0 ? middle - aside : middle + aside; // bends towards the centre of the graph

        bool Hides(Vector2 position)
        {
            var part = float.Clamp(Vector2.Dot(position, delta) / delta.sqrMagnitude, 0, 1);
            return Vector2.Distance(position, delta * part) < Clearance;
        }
    }
}

/// <summary>A node that can unlock other nodes of its graph.</summary>
public abstract class GraphNode<T> where T : GraphNode<T>
{
    /// <summary>The nodes that lead to this one.</summary>
    public List<T> prev { get; } = [];

    /// <summary>The nodes to which this one leads.</summary>
    public List<T> next { get; } = [];

    /// <summary>The column and row in the graph.</summary>
    public Vector2 place { get; set; }

    /// <summary>Whether the player has reached the node, for example by learning its skill or taking its reward.</summary>
    public abstract bool isReached { get; }

    public void LinkTo(T node)
    {
        next.Add(node);
        node.prev.Add((T)this);
    }
}
