using Stage.Drawing;

namespace Stage.Scene;

/// <summary>
/// Many small pictures in one node, such as units or raindrops. If the batch sorts by depth, its pictures and child nodes are sorted together, so
/// that units can pass in front of houses and behind them.
/// </summary>
public sealed class SpriteBatch : Node
{
    private readonly DepthOrder order = new();
    private Quad[] quads = new Quad[64];

    public int Count { get; private set; }

    public Span<Quad> Quads => quads.AsSpan(0, Count);

    public void Clear() => Count = 0;

    public void Add(in Quad quad)
    {
        if (Count == quads.Length) Array.Resize(ref quads, Count * 2);
        quads[Count++] = quad;
    }

    protected override void Draw(Painter painter)
    {
        if (!sortsByDepth) painter.Draw(Quads);
    }

    protected override void DrawChildren(Painter painter)
    {
        if (sortsByDepth) DrawByDepth(painter, order.Sort(Quads));
        else base.DrawChildren(painter);
    }

    private void DrawByDepth(Painter painter, ReadOnlySpan<Quad> sorted)
    {
        SortByDepth();
        for (var i = 0; i < Children.Count; i++)
        {
            var child = Children[i];
            var behind = 0;
            while (behind < sorted.Length && sorted[behind].depth >= child.depth) behind++;
            painter.Draw(sorted[..behind]);
            child.DrawTree(painter);
            sorted = sorted[behind..];
        }
        painter.Draw(sorted);
    }
}
