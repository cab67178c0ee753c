namespace VL2.ServerApi;

/// <summary>What the market has for the player today.</summary>
public sealed class FairDataTO : ModelTO
{
    public ProductTO[]? products;

    /// <summary>The rate for <see cref="ExactGold"/>.</summary>
    public float gemsPerGold;

    /// <summary>Its further rates. Older servers have none.</summary>
    public float[]? gemsPerMuchGold;

    /// <summary>The rate for <see cref="WaitPrice"/>.</summary>
    public int hoursPerGem;

    /// <summary>The seconds until the day turns.</summary>
    [RunsOut] public int validSec;

    /// <summary>The price of other cards and souls at once.</summary>
    public CostTO[]? rollPrice;
}

/// <summary>Something that is sold, wherever players find it: at the market, in an offer, on the page of an event or of a land.</summary>
[LeavesOutNulls]
public sealed class ProductTO : ModelTO
{
    /// <summary>The number by which it is bought.</summary>
    public long id;

    /// <summary>At the market.</summary>
    public ShopPlace place;
    public CargoTO[]? content;

    /// <summary>The price of all of it together. Empty for what is free.</summary>
    public CostTO[]? price;

    /// <summary>What the same costs elsewhere, if it is cheaper here.</summary>
    public CostTO[]? oldPrice;

    /// <summary>What comes along with it; null if nothing does.</summary>
    public CargoTO? bonus;

    /// <summary>Nothing beside it brings more for the same.</summary>
    public bool bestPrice;

    /// <summary>Most people buy this of all that lies beside it. Older servers don't count that.</summary>
    public bool mostPopular;

    /// <summary>Each one that is bought makes the next dearer by so much gold, until the day turns.</summary>
    public int rise;

    /// <summary>The player has it, or has no use for more.</summary>
    public bool isSold;

    /// <summary>The player could only make gold of more, so it isn't sold.</summary>
    public bool hasEnough;

    /// <summary>How many there still are; null if they can't run out.</summary>
    public int? left;

    /// <summary>How many steps of a road come with it.</summary>
    public int levels;

    /// <summary>The seconds until other things lie in its place; 0 if it stays.</summary>
    [RunsOut] public int endSeconds;

    /// <summary>
    /// The seconds until it is free; 0 for all that doesn't come by itself. Players who don't want to wait pay the <see cref="WaitPrice"/>.
    /// </summary>
    [RunsOut] public int waitSeconds;

    /// <summary>The number of the offer that it belongs to; 0 for all else.</summary>
    public int offer;
}

/// <summary>Where things lie at the market, from its beginning to its end. By these names others lead there.</summary>
public enum ShopPlace
{
    /// <summary>Nowhere: a page of its own sells it.</summary>
    None,
    Today,
    Merchant,
    Offers,
    Cards,
    Chests,
    Gear,
    Gold,
    Gems,
    Passes,
    Premium,
    Borders,
    Skins,
    Heroes,
}

/// <summary>Request to buy something in the shop.</summary>
public sealed class BuyFairTO : ModelTO
{
    public long id;
    public int count;

    /// <summary>What comes along for the same price, where an offer lets people choose several things.</summary>
    public long[]? others;
}

/// <summary>Request to buy what the shop has for an event.</summary>
public sealed class BuyFairChallengeTO : ModelTO
{
    public long id;
    public long challengeId;
}
