using VL2.Database.Values;

namespace Server.Economy;

/// <summary>The rules for boosters, which are cards that players get in an event and use up in its battles.</summary>
public sealed class Boosters
{
    /// <summary>The numbers of the cards that can be boosters.</summary>
    [NotEmpty] public required int[] cards;

    /// <summary>The level of all boosters, which is the same for all players.</summary>
    public required int level;

    /// <summary>How many boosters of each kind a player can have at once.</summary>
    [Limits(0, 1000)] public required int most;

    /// <summary>For how many hours battles don't use up a new booster. It only counts as new if the player had none of its kind.</summary>
    public required int freshHours;

    /// <summary>The price of a booster for players who have none of its kind; null if boosters can't be bought.</summary>
    public Price? price;

    /// <summary>The gold for each booster that is left when the event is over.</summary>
    [Limits(0, 100_000)] public required int gold;

    /// <summary>The card that all players can use as a booster on the given day.</summary>
    internal int GetOfTheDay(int day) => cards[day % cards.Length];
}
