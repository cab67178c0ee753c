using KX;
using Stage.Sounds;
using VL2.ServerApi;

namespace VL2.Events.SlotMachine;

/// <summary>
/// The animation of a spin, in which the reels stop one after the other. The last reel turns longer if it can still win a piece of the prize.
/// </summary>
internal sealed class ReelsAnimation
{
    /// <summary>
    /// Seconds until the first reel stops, between the stops of two reels, and until the last reel stops if it can still win a piece of the prize.
    /// This last time gets shorter with each such spin, down to a minimum.
    /// </summary>
    private const float First = 0.9f, Between = 0.4f, Tense = 4.4f, LeastTense = 3, Shorter = 0.35f;

    /// <summary>Seconds for which the result stays visible: normally, and if all reels show the same symbol.</summary>
    private const float Pause = 0.3f, Joy = 1.2f;

    private const float Stopping = 1.5f, Creeping = 2.9f;

    private readonly SlotMachineComponent machine;
    private EventSlotMachine reels = null!;
    private int[] stops = [];
    private Action? onEnd;
    private bool isTense, isSkipped;
    private int seen;

    public ReelsAnimation(SlotMachineComponent machine)
    {
        this.machine = machine;
        machine.Stopped += OnStopped;
    }

    /// <summary>Raised with the result when all reels have stopped.</summary>
    public event Action<SpinResult>? Landed;

    public bool isRunning => onEnd != null;

    /// <param name="reels">The state of the machine before the spin.</param>
    /// <param name="stops">The index of the symbol at which each reel stops.</param>
    public void Begin(EventSlotMachine reels, int[] stops, Action onEnd)
    {
        (this.reels, this.stops, this.onEnd) = (reels, stops, onEnd);
        isSkipped = false;
        var last = stops.Length - 1;
        isTense = !reels.hasAllPieces && reels.Read(stops.AsSpan(0, last)) == new SpinResult(RollDataType.Skin, last);
        machine.PullLever();
        for (var i = 0; i < last; i++) machine.Turn(i, stops[i], i + 1, First + Between * i, Stopping);
        if (isTense) machine.Turn(last, stops[last], 3, MathF.Max(LeastTense, Tense - Shorter * seen++), Creeping);
        else machine.Turn(last, stops[last], last + 1, First + Between * last, Stopping);
    }

    /// <summary>Skips to the end.</summary>
    public void Skip()
    {
        if (!isRunning) return;
        isSkipped = true;
        machine.Finish();
        End(onEnd!);
    }

    private void OnStopped(int reel)
    {
        if (!isRunning) return;
        var result = reels.Read(stops.AsSpan(0, reel + 1));
        machine.highlightedCount = result.alike > 1 ? result.alike : 0;
        machine.isTense = isTense && !isSkipped && reel == stops.Length - 2;
        if (!isSkipped) Sound.Play(machine.isTense ? "reels/breath" : "reels/stop");
        if (reel == stops.Length - 1) Land(result);
    }

    private void Land(SpinResult result)
    {
        var hasWon = result.alike == stops.Length;
        if (hasWon) Sound.Play("reward");
        Landed?.Invoke(result);
        var ended = onEnd!;
        if (!isSkipped) Coroutines.RunWaitSeconds(() => End(ended), hasWon ? Joy : Pause);
    }

    /// <summary>Ends the animation, unless the player has already skipped it.</summary>
    private void End(Action ended)
    {
        if (onEnd != ended) return;
        onEnd = null;
        ended();
    }
}
