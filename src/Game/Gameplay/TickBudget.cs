using KX.Engine;
using VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

/// <summary>
/// Limits the time that a frame spends on the ticks of a match. The game then keeps responding when thousands of ticks are due, for example after a
/// return to a match.
/// </summary>
public sealed class TickBudget(TimeProvider clock)
{
    /// <summary>Seconds that the ticks of a frame may always take.</summary>
    private const double MinTime = 0.1;

    /// <summary>Seconds after which a frame runs no more ticks.</summary>
    private const double Most = 1;

    /// <summary>How long the ticks of a frame may take, as a part of their duration in the match.</summary>
    private const double Share = 0.25;

    private long start;

    /// <param name="ticks">The number of ticks that were run in this frame.</param>
    public bool HasTimeAfter(int ticks)
    {
        if (ticks == 0) start = clock.GetTimestamp();
        return !Frame.IsRealTime || clock.GetElapsedTime(start).TotalSeconds < double.Clamp(ticks * Module.ONE_TICK_TIME * Share, MinTime, Most);
    }
}
