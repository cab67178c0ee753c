namespace VL2.Learning;

/// <summary>A part of a window that shows a node of a graph.</summary>
public interface IGraphItem<T> where T : Node<T>
{
    T? node { get; }

    /// <summary>Shows how things stand at a node now.</summary>
    void SetInfo(T node);
}
