using KX.Engine;
using VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

/// <summary>
/// Ends the ticks of a frame when a battle needs too long for them, so that its player is heard, and can leave. Whoever comes back into a match plays
/// thousands of ticks at once: they take a small part of their time, and hardly ever more than one frame.
/// </summary>
public sealed class TickBudget(TimeProvider clock)
{
    /// <summary>Seconds that the ticks of a frame can always take: nobody notices less.</summary>
    private const double Least = 0.1;

    /// <summary>Seconds after which a frame ends, however much there is to play. The next one goes on.</summary>
    private const double Most = 1;

    /// <summary>Ticks may take this part of the time that they play.</summary>
    private const double Share = 0.25;

    private long start;

    /// <param name="ticks">How many ticks this frame has played.</param>
    public bool HasTimeAfter(int ticks)
    {
        if (ticks == 0) start = clock.GetTimestamp();
        return !Frame.IsLive || clock.GetElapsedTime(start).TotalSeconds < double.Clamp(ticks * Module.ONE_TICK_TIME * Share, Least, Most);
    }
}
