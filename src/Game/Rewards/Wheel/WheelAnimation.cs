using Stage.Sounds;
using Stage.Windows.Components;
using VL2.UI.Wheel;

namespace VL2.Rewards;

/// <summary>Turns a wheel to the prizes that were won, one after the other.</summary>
internal sealed class WheelAnimation(TurningWheelComponent wheel, ListComponent chances)
{
    /// <summary>
    /// Durations in seconds: of the last turn in the first show, its minimum in later shows, its reduction with each show, and of all other turns.
    /// </summary>
    private const float First = 3.6f, Last = 2, Shorter = 0.4f, Quick = 0.45f;

    private readonly Queue<int> waiting = [];
    private Action? onEnd;
    private int seen;

    public bool isRunning => onEnd != null;

    /// <param name="fields">The indices of the fields that were won, in order.</param>
    public void Begin(int[] fields, Action onEnd)
    {
        this.onEnd = onEnd;
        foreach (var field in fields) waiting.Enqueue(field);
        Next();
    }

    /// <summary>Skips to the end.</summary>
    public void Skip()
    {
        if (!isRunning) return;
        while (waiting.Count > 1) waiting.Dequeue();
        wheel.Finish();
        if (isRunning) wheel.Finish(); // the first call may have begun the last turn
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
