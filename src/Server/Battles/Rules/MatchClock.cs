using VL2.Gameplay.Modules.Network;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>How far a match should have come.</summary>
internal sealed class MatchClock(Func<long> getTime)
{
    /// <summary>Clocks of clients differ a little from this one.</summary>
    private const int Tolerance = 1000;

    /// <summary>While the time stands still.</summary>
    private long? restingTick;

    /// <summary>Of the first tick.</summary>
    public long startTime { get; private set; } = long.MaxValue;

    /// <summary>The server's clock, in milliseconds.</summary>
    public long now => getTime();

    /// <summary>0 before the match begins.</summary>
    public long tick => restingTick ?? long.Max(0, now - startTime) / Module.ONE_TICK_TIME_MS;

    public bool isResting => restingTick != null;

    /// <summary>Everybody has loaded the match and knows when it begins.</summary>
    public bool isSet => startTime != long.MaxValue;

    public void StartAt(long time) => startTime = time;

    /// <summary>Lets somebody who plays alone stop the time, or let it go on. Nobody can make the match jump by that.</summary>
    /// <returns>The same, as it holds for all clients.</returns>
    public ClockTO Follow(ClockTO wish)
    {
        var reached = tick;
        var expected = now - reached * Module.ONE_TICK_TIME_MS;
        startTime = long.Clamp(wish.gameStartTime, expected - Tolerance, expected + Tolerance);
        restingTick = wish.isPaused ? reached : null;
        return new() { gameStartTime = startTime, isPaused = wish.isPaused };
    }

    public ClockTO Resume() => Follow(new() { gameStartTime = now - tick * Module.ONE_TICK_TIME_MS });
}
