namespace VL2.ServerApi;

/// <summary>The products at the market for the player today.</summary>
public sealed class FairDataTO : ModelTO
{
    public ProductTO[]? products;

    /// <summary>The rate for <see cref="MissingGoldPrice"/>.</summary>
    public float gemsPerGold;

    /// <summary>The rates for larger amounts. Older servers have none.</summary>
    public float[]? gemsPerMuchGold;

    /// <summary>The rate for <see cref="WaitPrice"/>.</summary>
    public int hoursPerGem;

    /// <summary>The seconds until the next day.</summary>
    [CountsDown] public int validSec;

    /// <summary>The price to replace the cards and souls on sale; null if that isn't possible.</summary>
    public CostTO[]? rollPrice;
}

/// <summary>A product, wherever players find it: at the market, in an offer, or on the page of an event or campaign.</summary>
[LeavesOutNulls]
public sealed class ProductTO : ModelTO
{
    /// <summary>The id with which the player buys the product.</summary>
    public long id;

    /// <summary>The section of the market in which the product is shown.</summary>
    public MarketSection place;
    public CargoTO[]? content;

    /// <summary>The price of the whole content; empty if it is free.</summary>
    public CostTO[]? price;

    /// <summary>The usual price, if the product is cheaper here.</summary>
    public CostTO[]? oldPrice;

    /// <summary>An additional reward; null if there is none.</summary>
    public CargoTO? bonus;

    /// <summary>Whether this is the best value among the products beside it.</summary>
    public bool bestPrice;

    /// <summary>Whether this is more popular than the products beside it: the latest purchase of the most players.</summary>
    public bool mostPopular;

    /// <summary>How much gold each purchase adds to the price, until the next day.</summary>
    public int rise;

    /// <summary>Whether the player can't buy the product, for example because they already have it.</summary>
    public bool isSold;

    /// <summary>Whether the product isn't for sale because the player has no use for more of it.</summary>
    public bool hasEnough;

    /// <summary>How many the player can still buy; null if the game shows no number.</summary>
    public int? left;

    /// <summary>The number of steps on a road that come with the product.</summary>
    public int levels;

    /// <summary>The seconds until the sale of this product ends; 0 if no end is known.</summary>
    [CountsDown] public int endSeconds;

    /// <summary>
    /// The seconds until the product becomes free; 0 if it is free already, or never will be. Players who don't want to wait pay the
    /// <see cref="WaitPrice"/>.
    /// </summary>
    [CountsDown] public int waitSeconds;

    /// <summary>The id of the product's offer; 0 if it has none.</summary>
    public int offer;
}

/// <summary>The sections of the market, in the order in which they are shown.</summary>
public enum MarketSection
{
    /// <summary>Not at the market, but only on another page.</summary>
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

/// <summary>Request to buy a product, or an exact amount of gold.</summary>
public sealed class BuyFairTO : ModelTO
{
    public long id;
    public int count;

    /// <summary>The ids of the other products that the player has chosen, if an offer has several for one price.</summary>
    public long[]? others;
}

/// <summary>Request to buy a product that an event sells.</summary>
public sealed class BuyFairChallengeTO : ModelTO
{
    public long id;
    public long challengeId;
}
