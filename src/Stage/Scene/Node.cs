using KX;
using KX.Engine;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>
/// An object on the stage with a place, children that move, fade and disappear with it, and callbacks in each frame. The battle and the screens are
/// trees of nodes.
/// </summary>
public partial class Node : EngineObject
{
    private readonly List<Node> children = [];

    public string name { get; set; } = "";

    public Node? parent { get; private set; }

    /// <summary>The direct children, in drawing order.</summary>
    public IReadOnlyList<Node> Children => children;

    public Vector2 position { get; set; }

    /// <summary>If the parent sorts by depth, nodes with a greater depth are drawn first.</summary>
    public float depth { get; set; }

    public Vector2 scale { get; set; } = Vector2.one;

    /// <summary>The rotation in degrees, from the x axis towards the y axis.</summary>
    public float angle { get; set; }

    /// <summary>The width and height of the area for drawing and clicks. Zero by default.</summary>
    public Vector2 size { get; set; }

    /// <summary>
    /// The point of the area that lies at <see cref="position"/>, from (0, 0) for the corner with the smallest coordinates to (1, 1) for the opposite
    /// one.
    /// </summary>
    public Vector2 pivot { get; set; }

    /// <summary>Opacity from 0 to 1. It applies to the children as well.</summary>
    public float alpha { get; set; } = 1;

    /// <summary>Whether to draw children by depth, deepest first, instead of in list order.</summary>
    public bool sortsByDepth { get; set; }

    /// <summary>The node's area in its own space.</summary>
    public Rect rect => new(-pivot.x * size.x, -pivot.y * size.y, size.x, size.y);

    public Transform2D localTransform => Transform2D.From(position, scale, angle);

    /// <summary>Converts from the node's own space to the root's.</summary>
    public Transform2D worldTransform => parent == null ? localTransform : parent.worldTransform.Of(localTransform);

    /// <summary>The name shown in the developer console.</summary>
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

    /// <summary>Draws the node itself, behind its children. Coordinates are in the node's own space.</summary>
    protected virtual void Draw(Painter painter) { }

    /// <summary>Draws above the children.</summary>
    protected virtual void DrawOver(Painter painter) { }

    /// <summary>Draws the node and its children.</summary>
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
