using VL2.Gameplay.Modules.Network;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>The clock of a match: the tick at which all clients should be.</summary>
internal sealed class MatchClock(Func<long> getTime)
{
    /// <summary>By how many milliseconds clocks of clients can differ from this one.</summary>
    private const int Tolerance = 1000;

    /// <summary>The age of the match in milliseconds while it is paused; otherwise null.</summary>
    private long? pausedAge;

    /// <summary>By how many milliseconds requests have moved the match forward. This can't exceed <see cref="Tolerance"/>.</summary>
    private long ahead;

    /// <summary>
    /// The furthest point, in milliseconds, that the match had reached at a request to pause or resume it. Requests can move the match back from
    /// there by at most <see cref="Tolerance"/>, since the referee may already have replayed everything before that.
    /// </summary>
    private long furthest;

    /// <summary>The time of the first tick by the server's clock, plus the length of all pauses.</summary>
    public long startTime { get; private set; } = long.MaxValue;

    /// <summary>The server's clock, in milliseconds.</summary>
    public long now => getTime();

    /// <summary>0 before the match begins.</summary>
    public long tick => age / Module.ONE_TICK_TIME_MS;

    public bool isPaused => pausedAge != null;

    /// <summary>Whether the start time is known.</summary>
    public bool isSet => startTime != long.MaxValue;

    private long age => pausedAge ?? long.Max(0, now - startTime);

    public void StartAt(long time) => startTime = time;

    /// <summary>
    /// Pauses or resumes the match for the only person in it. The start time that their client sends is only accepted within narrow limits, so that
    /// they can't speed the match up or move it back.
    /// </summary>
    /// <returns>The time that all clients follow.</returns>
    public ClockTO Follow(ClockTO request)
    {
        var expected = now - age;
        furthest = long.Max(furthest, age);
        startTime = long.Clamp(request.gameStartTime, expected - (Tolerance - ahead), now - (furthest - Tolerance));
        ahead = long.Max(0, ahead + expected - startTime);
        pausedAge = request.isPaused ? now - startTime : null;
        return new() { gameStartTime = startTime, isPaused = request.isPaused };
    }

    public ClockTO Resume() => Follow(new() { gameStartTime = now - age });
}
