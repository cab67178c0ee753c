using VL2.Database.Values;

namespace Server.Economy;

/// <summary>Cards that some events bring, each for one battle.</summary>
public sealed class Boosters
{
    /// <summary>The cards that can be boosters, by their numbers.</summary>
    [NeverNone] public required int[] cards;

    /// <summary>The level of all boosters: they are as good in everybody's hands.</summary>
    public required int level;

    /// <summary>How many of each somebody can have at once.</summary>
    [Limits(0, 1000)] public required int most;

    /// <summary>For how many hours no battle uses up a new one.</summary>
    public required int freshHours;

    /// <summary>What one of a kind costs that somebody has run out of. None if people can only earn them.</summary>
    public Price? price;

    /// <summary>The gold for each that is left when the event is over.</summary>
    [Limits(0, 100_000)] public required int gold;

    /// <summary>The booster that is there for everybody on a day.</summary>
    internal int GetOfTheDay(int day) => cards[day % cards.Length];
}
