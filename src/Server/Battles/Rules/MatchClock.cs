using VL2.Gameplay.Modules.Network;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>How far a match should have come.</summary>
internal sealed class MatchClock(Func<long> getTime)
{
    /// <summary>By how many milliseconds clocks of clients can differ from this one.</summary>
    private const int Tolerance = 1000;

    /// <summary>Milliseconds from the first tick on, while the time stands still.</summary>
    private long? restingAge;

    /// <summary>Milliseconds by which wishes have brought the match forward, all together.</summary>
    private long ahead;

    /// <summary>
    /// How far the match had come at most when somebody wished for another time, in milliseconds. What has happened by then stays: the referee can
    /// have played it.
    /// </summary>
    private long furthest;

    /// <summary>When the first tick is, by the server's clock.</summary>
    public long startTime { get; private set; } = long.MaxValue;

    /// <summary>The server's clock, in milliseconds.</summary>
    public long now => getTime();

    /// <summary>0 before the match begins.</summary>
    public long tick => age / Module.ONE_TICK_TIME_MS;

    public bool isResting => restingAge != null;

    /// <summary>Everybody has loaded the match and knows when it begins.</summary>
    public bool isSet => startTime != long.MaxValue;

    private long age => restingAge ?? long.Max(0, now - startTime);

    public void StartAt(long time) => startTime = time;

    /// <summary>
    /// Lets somebody who plays alone stop the time, or let it go on. Nobody can make the match jump by that, hurry it step by step, or
    /// lead it back.
    /// </summary>
    /// <returns>The wish as it holds for all clients.</returns>
    public ClockTO Follow(ClockTO wish)
    {
        var expected = now - age;
        furthest = long.Max(furthest, age);
        startTime = long.Clamp(wish.gameStartTime, expected - (Tolerance - ahead), now - (furthest - Tolerance));
        ahead = long.Max(0, ahead + expected - startTime);
        restingAge = wish.isPaused ? now - startTime : null;
        return new() { gameStartTime = startTime, isPaused = wish.isPaused };
    }

    public ClockTO Resume() => Follow(new() { gameStartTime = now - age });
}
