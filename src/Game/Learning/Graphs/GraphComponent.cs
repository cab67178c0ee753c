using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Learning;

/// <summary>Draws the nodes of a graph and the links between them.</summary>
public abstract class GraphComponent<TNode, TItem> : ListComponent
    where TNode : GraphNode<TNode> where TItem : WindowComponent, IGraphItem<TNode>, new()
{
    private const float LargestItem = 112, ItemShare = 0.8f;

    private readonly NodeReachedAnimation reachedAnimation = new();
    private Graph<TNode>? graph;

    protected GraphComponent() => template = () => new TItem();

    /// <summary>The background of the graph.</summary>
    public IDrawing? ground { get; set; }

    public IEnumerable<TItem> items => Enumerable.Range(0, Count).Select(GetItem<TItem>);

    public void SetGraph(Graph<TNode> graph)
    {
        this.graph = graph;
        Fill<TItem>(graph.nodes.Length, (item, index) =>
        {
            item.SetInfo(graph.nodes[index]);
            Prepare(item);
        });
        InvalidateLayout();
    }

    /// <summary>Plays the animation for a node that the player has just reached.</summary>
    public void Celebrate(TItem item)
    {
        Sound.Play("learned");
        reachedAnimation.Begin(item);
    }

    public override Vector2 Measure(Vector2 available) => Vector2.zero;

    /// <summary>Returns the centre of a node in this component's coordinates.</summary>
    public Vector2 FindMiddle(TNode node) => FindMiddle(node.place);

    /// <summary>Sets up what a press on a node does.</summary>
    protected abstract void Prepare(TItem item);

    protected override void ArrangeParts()
    {
        if (graph == null) return;
        var cell = GetCell();
        var side = MathF.Min(LargestItem, MathF.Min(cell.x, cell.y) * ItemShare);
        foreach (var item in items) Place(item, FindMiddle(item.node!), side);
    }

    /// <param name="side">The width and height available for a node.</param>
    protected virtual void Place(TItem item, Vector2 middle, float side) => item.Arrange(new(middle.x - side / 2, middle.y - side / 2, side, side));

    protected override void Draw(Painter painter)
    {
        if (ground != null) painter.Draw(ground, rect, Color.white);
        var lit = (reachedAnimation.item as TItem)?.node;
        foreach (var node in graph?.nodes ?? [])
            foreach (var next in node.next)
            {
                var (from, to) = (FindMiddle(node), FindMiddle(next));
                if (graph!.GetBend(node, next) is { } position)
                {
                    var bend = FindMiddle(position);
                    painter.DrawLink(from, bend, node.isReached, next.isReached);
                    from = bend;
                }
                if (next == lit && node.isReached) reachedAnimation.DrawRun(painter, from, to);
                else painter.DrawLink(from, to, node.isReached, next.isReached);
            }
    }

    protected override void DrawOver(Painter painter)
    {
        if (reachedAnimation.item is TItem { node: { } node } item) reachedAnimation.DrawBurst(painter, FindMiddle(node), item.size.x);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        reachedAnimation.Step();
    }

    private Vector2 FindMiddle(Vector2 position)
    {
        var cell = GetCell();
        return new(padding.left + (position.x + 0.5f) * cell.x, padding.top + (position.y + 0.5f) * cell.y);
    }

    private Vector2 GetCell() => new((size.x - padding.width) / graph!.size.x, (size.y - padding.height) / graph.size.y);
}

/// <summary>A component that shows a node of a graph.</summary>
public interface IGraphItem<T> where T : GraphNode<T>
{
    T? node { get; }

    /// <summary>Sets the node and shows its current state.</summary>
    void SetInfo(T node);
}
