using KX;

namespace VL2.Learning;

/// <summary>Places that open each other, on a grid.</summary>
public class Graph<T>(T[] nodes) where T : Node<T>
{
    public T[] nodes { get; } = nodes;

    /// <summary>The columns and rows that the places take.</summary>
    public Vector2 size { get; private set; } = Vector2.one;

    /// <summary>Gives each node its place on a grid.</summary>
    public void Place(Vector2 size, Func<T, Vector2> find)
    {
        this.size = size;
        foreach (var node in nodes) node.place = find(node);
    }
}
