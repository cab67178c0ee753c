using Server.Economy;

namespace Server.People;

/// <summary>Something that a person can buy.</summary>
/// <param name="id">By this number the game buys it.</param>
/// <param name="clientId">By this number the game knows what it looks like.</param>
internal sealed record Product(long id, int clientId, Price price, Action<Loot> Deliver)
{
    public int count = 1;

    /// <summary>Of the season's pass.</summary>
    public int levels;

    /// <summary>What it costs beside its price, in tokens of the event that sells it.</summary>
    public int tokens;

    /// <summary>How many there still are, if they can run out.</summary>
    public int? left;

    /// <summary>What the shop shows.</summary>
    public Reward? reward;

    /// <summary>Elsewhere, if it is cheaper here.</summary>
    public Price? oldPrice;

    /// <summary>Whoever has it, or can't use it, doesn't pay for it.</summary>
    public bool isSold;

    public static Product Of(long id, int clientId, Price price, Reward reward)
        => new(id, clientId, price, loot => loot.Add(reward)) { reward = reward };
}
