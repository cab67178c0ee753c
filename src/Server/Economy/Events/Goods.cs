namespace Server.Economy;

/// <summary>Something that an event sells, for money or for its own tokens.</summary>
public sealed class Goods
{
    public Price price = [];

    /// <summary>Of the event. Its matches bring them.</summary>
    public int tokens;
    public required Reward reward;

    /// <summary>So often somebody can buy it each time that the event is there; 0 for as often as they like.</summary>
    public int most;
}
