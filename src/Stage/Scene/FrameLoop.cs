using KX.Engine;
using Stage.Drawing;
using Stage.Input;

namespace Stage.Scene;

/// <summary>
/// Runs the frames. Whoever owns a window, or a test without one, hands in events and calls <see cref="Step"/>,
/// <see cref="Draw"/> and <see cref="End"/> once for each frame, in this order.
/// </summary>
public sealed class FrameLoop
{
    internal static readonly List<Node> Doomed = [];

    private readonly Queue<InputEvent> events = new();

    public FrameLoop()
    {
        root.name = "root";
        root.MakeRoot();
    }

    public Node root { get; } = new();

    /// <summary>Hears each event before the updates of its frame.</summary>
    public event Action<InputEvent>? Input;

    /// <summary>After drawing, before destroyed nodes go: the place for what must see the finished frame.</summary>
    public event Action<float>? FrameEnded;

    public void Post(InputEvent happened) => events.Enqueue(happened);

    /// <summary>Everything that happens in a frame before it is drawn.</summary>
    public void Step(float seconds)
    {
        Frame.Advance(seconds);
        while (events.TryDequeue(out var happened)) Input?.Invoke(happened);
        root.StartTree();
        root.UpdateTree(Frame.DeltaTime);
        root.LateUpdateTree(Frame.DeltaTime);
    }

    public void Draw(Painter painter) => root.DrawTree(painter);

    public void End()
    {
        FrameEnded?.Invoke(Frame.DeltaTime);
        for (var i = 0; i < Doomed.Count; i++) Doomed[i].DestroyNow();
        Doomed.Clear();
    }
}
