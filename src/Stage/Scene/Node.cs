using KX;
using KX.Engine;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>
/// A thing on the stage: it has a place, things below it that move, fade and vanish with it, and steps in the life of each frame. The battle and the
/// screens are trees of nodes.
/// </summary>
public partial class Node : EngineObject
{
    private readonly List<Node> children = [];

    public string name { get; set; } = "";

    public Node? parent { get; private set; }

    /// <summary>The nodes directly below this one, in the order in which they are drawn.</summary>
    public IReadOnlyList<Node> Children => children;

    public Vector2 position { get; set; }

    /// <summary>Below a parent that sorts by depth the deeper is drawn first.</summary>
    public float depth { get; set; }

    public Vector2 scale { get; set; } = Vector2.one;

    /// <summary>How far the node is turned, in degrees, from the x axis towards the y axis.</summary>
    public float angle { get; set; }

    /// <summary>The extent of what is drawn and pressed; nothing by default.</summary>
    public Vector2 size { get; set; }

    /// <summary>Where the position lies within the extent: (0, 0) the first corner, (1, 1) the last.</summary>
    public Vector2 pivot { get; set; }

    /// <summary>How opaque the node is, from 0 to 1. Children fade with their parent.</summary>
    public float alpha { get; set; } = 1;

    /// <summary>Draw children from the deepest to the nearest instead of in their order.</summary>
    public bool sortsByDepth { get; set; }

    /// <summary>The extent in the node's own space.</summary>
    public Rect rect => new(-pivot.x * size.x, -pivot.y * size.y, size.x, size.y);

    public Transform2D localTransform => Transform2D.From(position, scale, angle);

    /// <summary>From the node's own space to that of its tree's root.</summary>
    public Transform2D worldTransform => parent == null ? localTransform : parent.worldTransform.Of(localTransform);

    /// <summary>The name by which logs and the list of leaks call the node.</summary>
    public override string ToString() => name == "" ? GetType().Name : $"{name} ({GetType().Name})";

    public T Add<T>(T child) where T : Node => Insert(children.Count, child);

    public T Insert<T>(int index, T child) where T : Node
    {
        child.parent?.children.Remove(child);
        child.parent = this;
        children.Insert(Math.Min(index, children.Count), child);
        child.UpdateEnabled();
        return child;
    }

    /// <summary>Takes the node out of its tree, without destroying it.</summary>
    public void Detach()
    {
        parent?.children.Remove(this);
        parent = null;
        UpdateEnabled();
    }

    /// <summary>Draws the node itself, below its children, in its own space.</summary>
    protected virtual void Draw(Painter painter) { }

    /// <summary>Draws above the children.</summary>
    protected virtual void DrawOver(Painter painter) { }

    /// <summary>Draws the node with all below it.</summary>
    public virtual void DrawTree(Painter painter)
    {
        if (!active || alpha <= 0 || IsDestroyed) return;
        painter.Push(localTransform, alpha);
        Draw(painter);
        DrawChildren(painter);
        DrawOver(painter);
        painter.Pop();
    }

    protected virtual void DrawChildren(Painter painter)
    {
        if (sortsByDepth) SortByDepth();
        for (var i = 0; i < children.Count; i++) children[i].DrawTree(painter);
    }

    /// <summary>Insertion sort: stable, without garbage, and fast because little changes from frame to frame.</summary>
    private protected void SortByDepth()
    {
        for (var i = 1; i < children.Count; i++)
        {
            var child = children[i];
            var j = i;
            for (; j > 0 && children[j - 1].depth < child.depth; j--) children[j] = children[j - 1];
            children[j] = child;
        }
    }
}
