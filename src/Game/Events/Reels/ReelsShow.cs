using KX;
using Stage.Sounds;
using VL2.ServerApi;

namespace VL2.Events.Reels;

/// <summary>
/// Lets the reels stop one after the other. When the first ones show pieces, the last one creeps from picture to picture: then it alone decides.
/// Otherwise it stops soon after the others.
/// </summary>
internal sealed class ReelsShow
{
    /// <summary>Seconds until the reels stop. The more often somebody has held their breath, the shorter that is.</summary>
    private const float First = 0.9f, Between = 0.4f, Tense = 4.4f, LeastTense = 3, Shorter = 0.35f;

    /// <summary>Seconds to look at what has come.</summary>
    private const float Pause = 0.3f, Joy = 1.2f;

    private const float Stopping = 1.5f, Creeping = 2.9f;

    private readonly MachineComponent machine;
    private EventReels reels = null!;
    private int[] stops = [];
    private Action? onEnd;
    private bool isTense, isSkipped;
    private int seen;

    public ReelsShow(MachineComponent machine)
    {
        this.machine = machine;
        machine.Stopped += OnStopped;
    }

    /// <summary>Raised when all reels stand still, with what they show.</summary>
    public event Action<RollRow>? Landed;

    public bool isGoingOn => onEnd != null;

    /// <param name="reels">The machine as it was before.</param>
    /// <param name="stops">The place at which each reel stops.</param>
    public void Begin(EventReels reels, int[] stops, Action onEnd)
    {
        (this.reels, this.stops, this.onEnd) = (reels, stops, onEnd);
        isSkipped = false;
        var last = stops.Length - 1;
        isTense = !reels.hasAll && reels.Read(stops.AsSpan(0, last)) == new RollRow(RollDataType.Skin, last);
        machine.PullLever();
        for (var i = 0; i < last; i++) machine.Turn(i, stops[i], i + 1, First + Between * i, Stopping);
        if (isTense) machine.Turn(last, stops[last], 3, MathF.Max(LeastTense, Tense - Shorter * seen++), Creeping);
        else machine.Turn(last, stops[last], last + 1, First + Between * last, Stopping);
    }

    /// <summary>Goes straight to the end.</summary>
    public void Skip()
    {
        if (!isGoingOn) return;
        isSkipped = true;
        machine.Finish();
        End(onEnd!);
    }

    private void OnStopped(int reel)
    {
        if (!isGoingOn) return;
        var row = reels.Read(stops.AsSpan(0, reel + 1));
        machine.shining = row.alike > 1 ? row.alike : 0;
        machine.isTense = isTense && !isSkipped && reel == stops.Length - 2;
        if (!isSkipped) Sound.Play(machine.isTense ? "reels/breath" : "reels/stop");
        if (reel == stops.Length - 1) Land(row);
    }

    private void Land(RollRow row)
    {
        var hasWon = row.alike == stops.Length;
        if (hasWon) Sound.Play("reward");
        Landed?.Invoke(row);
        var ended = onEnd!;
        if (!isSkipped) Coroutines.RunWaitSeconds(() => End(ended), hasWon ? Joy : Pause);
    }

    /// <summary>Ends the show, unless somebody has skipped the rest of it already.</summary>
    private void End(Action ended)
    {
        if (onEnd != ended) return;
        onEnd = null;
        ended();
    }
}
