using VL2.Database.Values;

namespace Server.Economy;

public sealed class SeasonPass
{
    [Limits(1, 10_000)] public required int seasonDays;

    /// <summary>How many seasons there are before the first one comes again, with its look.</summary>
    public int seasonsInYear => int.Max(1, 365 / seasonDays);

    /// <summary>How many points each level takes.</summary>
    [NeverNone, Limits(0, 1_000_000)] public required int levelPoints;
    [NeverNone] public required Level[] levels;

    /// <summary>How many points bring each bonus behind the last level.</summary>
    [Limits(0, 1_000_000)] public required int bonusPoints;
    public required Reward bonus;

    /// <summary>What the pass gives beside the bonus.</summary>
    public required Reward passBonus;

    /// <summary>
    /// Each pass that somebody buys, also one of an event, brings the next of these at once, and then the last one again and again.
    /// </summary>
    [NeverNone] public required Reward[] gifts;

    internal Road road => field ??= new()
    {
        steps = [.. levels.Index()
            .Select(level => new Road.Step { points = (level.Index + 1) * levelPoints, free = level.Item.free, pass = level.Item.pass })],
        bonusPoints = bonusPoints,
        bonus = bonus,
        passBonus = passBonus,
    };

    public sealed class Level
    {
        public required Reward free;

        /// <summary>What the pass gives beside the free reward.</summary>
        public required Reward pass;
    }
}
