using VL2.Database.Values;

namespace Server.Economy;

/// <summary>A chest that victories fill again and again while the event runs.</summary>
public sealed class EventChest
{
    /// <summary>How many victories fill it.</summary>
    [Limits(1, 1000)] public required int victories;

    /// <summary>How many hours after the player has opened one chest victories begin to fill the next.</summary>
    [Limits(0, 1000)] public int hours;

    /// <summary>The price of another such chest, which players can buy once a day; empty if it isn't sold.</summary>
    public Price price = [];
    [NotEmpty] public required Reward reward;
}
