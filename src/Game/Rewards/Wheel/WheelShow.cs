using Stage.Sounds;
using Stage.Windows.Components;
using VL2.UI.Wheel;

namespace VL2.Rewards;

/// <summary>Lets the wheel stop at one prize after the other. The more often somebody has seen that, the shorter it is.</summary>
internal sealed class WheelShow(TurningWheelComponent wheel, ListComponent chances)
{
    /// <summary>Seconds of the last turn, which counts: at first, at least, and how much less each time. Then those of each turn before it.</summary>
    private const float First = 3.6f, Last = 2, Shorter = 0.4f, Quick = 0.45f;

    private readonly Queue<int> waiting = [];
    private Action? onEnd;
    private int seen;

    public bool isGoingOn => onEnd != null;

    /// <param name="fields">The fields that were won, in their order.</param>
    public void Begin(int[] fields, Action onEnd)
    {
        this.onEnd = onEnd;
        foreach (var field in fields) waiting.Enqueue(field);
        Next();
    }

    /// <summary>Goes straight to the end.</summary>
    public void Skip()
    {
        if (!isGoingOn) return;
        while (waiting.Count > 1) waiting.Dequeue();
        wheel.Finish();
        if (isGoingOn) wheel.Finish(); // the last one had still to come
    }

    private void Next()
    {
        if (!waiting.TryDequeue(out var field))
        {
            var ended = onEnd!;
            onEnd = null;
            seen++;
            ended();
            return;
        }
        var isLast = waiting.Count == 0;
        wheel.Turn(field, isLast ? 2 : 0, isLast ? MathF.Max(Last, First - Shorter * seen) : Quick, () =>
        {
            var prize = field >= 0 && field < chances.Count ? chances.GetItem<ChanceComponent>(field) : null;
            prize?.motion.Hop();
            if (prize?.isSeldom == true) Sound.Play("reveal/hero");
            else if (isLast) Sound.Play("reward");
            Next();
        });
    }
}
