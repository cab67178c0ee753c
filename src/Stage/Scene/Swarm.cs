using Stage.Drawing;

namespace Stage.Scene;

/// <summary>
/// Thousands of small pictures in one node, written anew by their owner whenever they change: units, driven particles,
/// spots of fog or blood.
/// </summary>
public sealed class Swarm : Node
{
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
        if (Count > 0) painter.Draw(Quads);
    }
}
