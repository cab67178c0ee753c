using VL2.Database.Values;

namespace Server.Economy;

public sealed class SeasonPass
{
    [Limits(1, 10_000)] public required int seasonDays;

    /// <summary>How many seasons a year has. After this number of seasons, their looks return in the same order.</summary>
    public int seasonsInYear => int.Max(1, 365 / seasonDays);

    /// <summary>How many points each level takes.</summary>
    [NotEmpty, Limits(0, 1_000_000)] public required int levelPoints;
    [NotEmpty] public required Level[] levels;

    /// <summary>How many points it takes to get each bonus after the last level.</summary>
    [Limits(0, 1_000_000)] public required int bonusPoints;
    public required Reward bonus;

    /// <summary>What players with the pass get in addition to the bonus.</summary>
    public required Reward passBonus;

    /// <summary>
    /// The rewards for buying passes, including those of events. Each purchase brings the next reward. Once a player has them all, each purchase
    /// brings the last one again.
    /// </summary>
    [NotEmpty] public required Reward[] gifts;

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

        /// <summary>What players with the pass get in addition to the free reward.</summary>
        public required Reward pass;
    }
}
