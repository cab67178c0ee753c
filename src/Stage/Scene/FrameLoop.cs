using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;

namespace Stage.Scene;

/// <summary>
/// Runs the frames. Whoever owns a window, or a test without one, hands in events and calls <see cref="Step"/>, <see cref="Draw"/> and <see
/// cref="End"/> once for each frame, in this order.
/// </summary>
public sealed class FrameLoop
{
    /// <summary>What the stage shows at least, in its own units, when the interface has its normal size.</summary>
    internal static readonly Vector2 smallestStage = new(1280, 720);

    internal static readonly Queue<Node> Doomed = new();

    private readonly Queue<InputEvent> events = new();
    private readonly LateEvents late = new();
    private readonly Action[] steps;

    public FrameLoop()
    {
        steps =
        [
            HearEvents,
            root.StartTree,
            () => root.UpdateTree(Frame.DeltaTime, onError),
            () => ThreadUtil.instance?.Update(),
            Tweener.Update,
            Coroutines.Step,
            () => root.LateUpdateTree(Frame.DeltaTime, onError),
            () => BeforeDrawing?.Invoke(),
        ];
        root.name = "root";
        root.size = smallestStage;
        root.MakeRoot();
    }

    public Node root { get; } = new();

    /// <summary>Pixels for each unit of the stage: what a painter needs to know.</summary>
    public float pixelScale { get; private set; } = 1;

    /// <summary>Hears each event before the updates of its frame, its place in units of the stage.</summary>
    public event Action<InputEvent>? Input;

    /// <summary>Raised when all has moved: the place for what must be right before it is drawn.</summary>
    public event Action? BeforeDrawing;

    /// <summary>Raised when all is drawn, and destroyed nodes haven't gone yet: the place for what must see the finished frame.</summary>
    public event Action<float>? FrameEnded;

    /// <summary>
    /// Hears of an error in one step of a frame, or in one node; all others go on, so that a single fault doesn't end the game. Without a listener
    /// errors reach whoever runs the frame, as tests want it.
    /// </summary>
    public Action<Exception>? onError { get; set; }

    /// <summary>Fits the stage to a window of this size in pixels. A larger interface leaves less room on it.</summary>
    public void Resize(Vector2 pixels, float interfaceScale = 1)
    {
        pixelScale = MathF.Max(0.01f, MathF.Min(pixels.x / smallestStage.x, pixels.y / smallestStage.y) * interfaceScale);
        root.size = Vector2.Max(pixels / pixelScale, smallestStage / interfaceScale); // rounding would leave a little less
    }

    public void Post(InputEvent happened) => events.Enqueue(happened);

    /// <summary>Everything that happens in a frame before it is drawn.</summary>
    /// <inheritdoc cref="Frame.Advance"/>
    public void Step(float seconds, double? realSeconds = null)
    {
        Frame.Advance(seconds, realSeconds);
        foreach (var step in steps) Run(step);
    }

    public void Draw(Painter painter) => Run(() => root.DrawTree(painter));

    public void End()
    {
        Run(() => FrameEnded?.Invoke(Frame.DeltaTime));
        while (Doomed.TryDequeue(out var node)) Run(node.DestroyNow);
    }

    private void Run(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error) when (onError != null)
        {
            onError(error);
        }
    }

    private void HearEvents()
    {
        Keyboard.BeginFrame();
        Composition.BeginFrame();
        Pad.BeginFrame();
        Pointers.BeginFrame();
        foreach (var waited in late.TakeAll()) Hear(waited);
        while (events.TryDequeue(out var happened))
        {
            if (happened.kind == InputKind.PadGone)
                foreach (var waited in late.TakeAll(happened.pad)) Hear(waited);
            if (!late.Keep(happened)) Hear(happened);
        }
    }

    private void Hear(InputEvent happened)
    {
        if (happened.isPointer) happened = happened with { position = happened.position / pixelScale };
        if (Composition.Hear(happened)) return;
        Keyboard.Hear(happened);
        Pad.Hear(happened);
        Pointers.Hear(happened);
        Input?.Invoke(happened);
    }
}
