namespace VL2.ServerApi;

/// <summary>Something that is sold, wherever players find it: at the market, in an offer, on the page of an event or of a land.</summary>
[LeavesOutNulls]
public sealed class ProductTO : ModelTO
{
    /// <summary>By this it is bought.</summary>
    public long id;

    /// <summary>At the market.</summary>
    public ShopPlace place;
    public CargoTO[]? content;

    /// <summary>All of it together. Empty for what is free.</summary>
    public CostTO[]? price;

    /// <summary>What the same costs elsewhere, if it is cheaper here.</summary>
    public CostTO[]? oldPrice;

    /// <summary>What comes along with it; null if nothing does.</summary>
    public CargoTO? bonus;

    /// <summary>Nothing beside it brings more for the same.</summary>
    public bool bestPrice;

    /// <summary>By so much gold each one makes the next dearer, until the day turns.</summary>
    public int rise;

    /// <summary>The player has it, or has no use for more.</summary>
    public bool isSold;

    /// <summary>It isn't sold because more of it would only be gold for the player.</summary>
    public bool hasEnough;

    /// <summary>How many there still are; null if they can't run out.</summary>
    public int? left;

    /// <summary>So many steps of a road come with it.</summary>
    public int levels;

    /// <summary>Until other things lie in its place; 0 if it stays.</summary>
    [RunsOut] public int endSeconds;

    /// <summary>
    /// Until it is free; 0 for all that doesn't come by itself. For who doesn't want to wait there is a <see cref="WaitPrice"/>, if it isn't sold.
    /// </summary>
    [RunsOut] public int waitSeconds;

    /// <summary>The number of the offer that it belongs to; 0 for all else.</summary>
    public int offer;
}
