using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A special offer for the player, usually with a time limit.</summary>
/// <param name="data">The offer's data in the profile, such as the remaining time.</param>
/// <param name="products">The offer's content according to the shop; empty until the shop is loaded.</param>
public sealed class ProfileOffer(OffersTO.OfferTO data, params IEnumerable<ProductTO> products)
{
    public OffersTO.OfferTO data { get; } = data;

    public OfferCustomData view { get; } = JSON.Deserialize<OfferCustomData>(data.customData) ?? new();

    /// <summary>
    /// The products of the offer. The main offer of a group contains the products of the whole group, with null for each one that is missing.
    /// </summary>
    public ProfileOfferItem?[] items { get; internal set; } = [.. products.Select(product => new ProfileOfferItem(product, data))];

    /// <summary>The first item that can be bought now; null if there is none.</summary>
    public ProfileOfferItem? next => Array.Find(items, item => item?.offer.purchasable == true);

    /// <summary>Whether the offer comes only once, and stays until the player buys it.</summary>
    public bool isOnce => data is { activated: true, sec: < 0 };

    /// <summary>Whether the player chooses only some of the items.</summary>
    public bool hasChoice => data.maxIndexesBuyCount > 0;

    /// <summary>Whether one price includes several items, which the player chooses.</summary>
    public bool isForSeveral => data.maxIndexesBuyCount > 1;

    /// <summary>Whether the offer is part of a group, which is either a chain or a choice.</summary>
    public bool isInGroup => data.groupId > 0;

    /// <summary>Whether this is the main offer of a group in which the player can choose.</summary>
    public bool isChoice => data.groupItemType == (long)OffersTO.OfferGroupElementType.ChooseMain;
}

/// <summary>A product in an offer.</summary>
/// <param name="offer">The offer to which the product belongs, even if the main offer of a chain shows it.</param>
public sealed record ProfileOfferItem(ProductTO product, OffersTO.OfferTO offer);

/// <summary>How an offer is shown.</summary>
public sealed class OfferCustomData
{
    /// <summary>Whether the offer may open automatically.</summary>
    public bool showAuto;

    /// <summary>Whether the offer stays separate from the chain of its group.</summary>
    public bool isMain;
}
