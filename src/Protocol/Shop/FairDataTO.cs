namespace VL2.ServerApi;

/// <summary>What the market has for the player today.</summary>
public sealed class FairDataTO : ModelTO
{
    public ProductTO[]? products;

    /// <summary>The rate for <see cref="ExactGold"/>.</summary>
    public float gemsPerGold;

    /// <summary>The rates for larger amounts. Older servers have none.</summary>
    public float[]? gemsPerMuchGold;

    /// <summary>The rate for <see cref="WaitPrice"/>.</summary>
    public int hoursPerGem;

    /// <summary>The seconds until the next day.</summary>
    [RunsOut] public int validSec;

    /// <summary>The price to replace the cards and souls at once.</summary>
    public CostTO[]? rollPrice;
}

/// <summary>Something that is sold, wherever players find it: at the market, in an offer, on the page of an event or of a land.</summary>
[LeavesOutNulls]
public sealed class ProductTO : ModelTO
{
    /// <summary>The number by which it is bought.</summary>
    public long id;

    /// <summary>Its section at the market.</summary>
    public ShopPlace place;
    public CargoTO[]? content;

    /// <summary>The price of all of it together. Empty for what is free.</summary>
    public CostTO[]? price;

    /// <summary>What the same costs elsewhere, if it is cheaper here.</summary>
    public CostTO[]? oldPrice;

    /// <summary>What comes along with it; null if nothing does.</summary>
    public CargoTO? bonus;

    /// <summary>Whether it is the best value among the things beside it.</summary>
    public bool bestPrice;

    /// <summary>Whether it is bought most often among the things beside it. Older servers don't count that.</summary>
    public bool mostPopular;

    /// <summary>How much gold each purchase adds to the price, until the next day.</summary>
    public int rise;

    /// <summary>The player has it, or has no use for more.</summary>
    public bool isSold;

    /// <summary>Whether it isn't sold because the player could only turn more of it into gold.</summary>
    public bool hasEnough;

    /// <summary>How many there still are; null if they can't run out.</summary>
    public int? left;

    /// <summary>How many steps of a road come with it.</summary>
    public int levels;

    /// <summary>The seconds until it is replaced by something else; 0 if it stays.</summary>
    [RunsOut] public int endSeconds;

    /// <summary>The seconds until it is free; 0 if it never becomes free. Players who don't want to wait pay the <see cref="WaitPrice"/>.</summary>
    [RunsOut] public int waitSeconds;

    /// <summary>The id of its offer; 0 if it has none.</summary>
    public int offer;
}

/// <summary>The sections of the market, in order. Links to them use these names.</summary>
public enum ShopPlace
{
    /// <summary>Not at the market, but on a page of its own.</summary>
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

    /// <summary>More things for the same price, if the offer lets people choose several.</summary>
    public long[]? others;
}

/// <summary>Request to buy what the shop has for an event.</summary>
public sealed class BuyFairChallengeTO : ModelTO
{
    public long id;
    public long challengeId;
}
