using KX.Engine;
using VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

/// <summary>
/// Limits the time for the ticks of a frame when the simulation is slow, so that the game keeps responding and the player can leave. A client that
/// returns to a match has to run thousands of ticks at once. They run much faster than in real time, and usually fit into one frame.
/// </summary>
public sealed class TickBudget(TimeProvider clock)
{
    /// <summary>Seconds that the ticks of a frame can always take, since such a delay isn't noticed.</summary>
    private const double Least = 0.1;

    /// <summary>Seconds after which a frame ends in any case. The next frame runs the remaining ticks.</summary>
    private const double Most = 1;

    /// <summary>How long the ticks of a frame may take, as a part of their duration in the match.</summary>
    private const double Share = 0.25;

    private long start;

    /// <param name="ticks">The number of ticks that were run in this frame.</param>
    public bool HasTimeAfter(int ticks)
    {
        if (ticks == 0) start = clock.GetTimestamp();
        return !Frame.IsLive || clock.GetElapsedTime(start).TotalSeconds < double.Clamp(ticks * Module.ONE_TICK_TIME * Share, Least, Most);
    }
}
