using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;

namespace Stage.Scene;

/// <summary>
/// Runs the frames. In each frame, the main loop or a test posts events and calls <see cref="Step"/>, <see cref="Draw"/> and <see cref="End"/> in
/// this order. Drawing can be skipped or repeated.
/// </summary>
public sealed class FrameLoop
{
    /// <summary>The smallest size of the stage, in its own units, at the normal interface scale.</summary>
    internal static readonly Vector2 minStageSize = new(1280, 720);

    internal static readonly Queue<Node> Doomed = new();

    private readonly Queue<InputEvent> events = new();
    private readonly DelayedEvents delayedEvents = new();
    private readonly Action[] steps;

    public FrameLoop()
    {
        steps =
        [
            HandleEvents,
            root.StartTree,
            () => root.UpdateTree(Frame.DeltaTime, onError),
            () => ThreadUtil.instance?.Update(),
            Tweener.Update,
            Coroutines.Step,
            () => root.LateUpdateTree(Frame.DeltaTime, onError),
            () => BeforeDrawing?.Invoke(),
        ];
        root.name = "root";
        root.size = minStageSize;
        root.MakeRoot();
    }

    public Node root { get; } = new();

    /// <summary>Pixels per stage unit.</summary>
    public float pixelScale { get; private set; } = 1;

    /// <summary>Raised for input events, before the nodes are updated. Pointer positions are in stage units.</summary>
    public event Action<InputEvent>? Input;

    /// <summary>Raised after all updates, for final changes to what the frame will show.</summary>
    public event Action? BeforeDrawing;

    /// <summary>Raised at the end of each frame, with its length in seconds of game time.</summary>
    public event Action<float>? FrameEnded;

    /// <summary>Called for errors in a frame, so that the game continues. If this is null, errors are thrown to the caller.</summary>
    public Action<Exception>? onError { get; set; }

    /// <summary>Fits the stage to a window of this size in pixels. With a larger interface scale, the stage has fewer units.</summary>
    public void Resize(Vector2 pixels, float interfaceScale = 1)
    {
        pixelScale = MathF.Max(0.01f, MathF.Min(pixels.x / minStageSize.x, pixels.y / minStageSize.y) * interfaceScale);
        root.size = Vector2.Max(pixels / pixelScale, minStageSize / interfaceScale); // rounding could make it slightly too small
    }

    public void Post(InputEvent inputEvent) => events.Enqueue(inputEvent);

    /// <summary>Runs the part of a frame that comes before drawing.</summary>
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

    private void HandleEvents()
    {
        Keyboard.BeginFrame();
        TextComposition.BeginFrame();
        Pad.BeginFrame();
        Pointers.BeginFrame();
        foreach (var waited in delayedEvents.TakeAll()) Handle(waited);
        while (events.TryDequeue(out var inputEvent))
        {
            if (inputEvent.kind == InputKind.PadGone)
                foreach (var waited in delayedEvents.TakeAll(inputEvent.pad)) Handle(waited);
            if (!delayedEvents.Keep(inputEvent)) Handle(inputEvent);
        }
    }

    private void Handle(InputEvent inputEvent)
    {
        if (inputEvent.isPointer) inputEvent = inputEvent with { position = inputEvent.position / pixelScale };
        if (TextComposition.Handle(inputEvent)) return;
        Keyboard.Handle(inputEvent);
        Pad.Handle(inputEvent);
        Pointers.Handle(inputEvent);
        Input?.Invoke(inputEvent);
    }
}
