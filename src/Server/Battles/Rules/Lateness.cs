namespace Server.Battles.Rules;

/// <summary>
/// Limits how often the commands of a member come late. All others go back in time for them; and whoever always acts a few seconds ago has seen what
/// the others do then.
/// </summary>
internal sealed class Lateness(MatchClock clock)
{
    /// <summary>In ticks. So late a command can be on every line.</summary>
    private const int Usual = 30;

    /// <summary>In ticks beyond that: a line can stall for five seconds now and then, and a few times in a row.</summary>
    private const int PerSecond = 6, AtOnce = 600;

    /// <summary>In milliseconds. What has waited on a line comes together, and the others go back for it once.</summary>
    private const long Moment = 250;

    private readonly Allowance allowance = new(() => clock.now, PerSecond, AtOnce);

    /// <summary>Where the others had to go back to, and since when all from there on can come along.</summary>
    private (long tick, long time) last = (long.MaxValue, 0);

    /// <returns>Whether the others still go back to this tick.</returns>
    public bool Allows(long tick)
    {
        var late = clock.tick - Usual - tick;
        if (late <= 0 || tick >= last.tick && clock.now < last.time + Moment) return true;
        if (!allowance.Take((int)late)) return false;
        last = (tick, clock.now);
        return true;
    }
}
