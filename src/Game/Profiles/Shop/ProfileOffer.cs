using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Something that is offered to the player for a while.</summary>
/// <param name="data">What the profile says of the offer: how long it is there, and how often it was bought.</param>
/// <param name="products">What the shop says of the offer: what is in it. It is empty until that has come.</param>
public sealed class ProfileOffer(OffersTO.OfferTO data, params IEnumerable<ProductTO> products)
{
    public OffersTO.OfferTO data { get; } = data;

    public OfferCustomData view { get; } = JSON.Deserialize<OfferCustomData>(data.customData) ?? new();

    /// <summary>
    /// What can be bought here: in a chain one item for each of its offers, in their order. An item is null if the shop doesn't know it.
    /// </summary>
    public ProfileOfferItem?[] items { get; internal set; } = [.. products.Select(product => new ProfileOfferItem(product, data))];

    /// <summary>The item that can be bought now; null if nothing can.</summary>
    public ProfileOfferItem? next => Array.Find(items, item => item?.offer.purchasable == true);

    /// <summary>Whether the offer comes only once. No clock runs for it: it waits until the player wants it.</summary>
    public bool isOnce => data is { activated: true, sec: < 0 };

    /// <summary>Whether the player gets only some of the items.</summary>
    public bool hasChoice => data.maxIndexesBuyCount > 0;

    /// <summary>Whether the price is for several items that the player has to choose.</summary>
    public bool isForSeveral => data.maxIndexesBuyCount > 1;

    /// <summary>Whether the offer belongs to several that are bought one after another, or chosen among.</summary>
    public bool isInGroup => data.groupId > 0;

    /// <summary>Whether the offer holds the choice among the others.</summary>
    public bool isChoice => data.groupItemType == (long)OffersTO.OfferGroupElementType.ChooseMain;
}

/// <summary>Something that can be bought in an offer.</summary>
/// <param name="offer">The offer to which the item belongs. In a chain that isn't the one in which it is shown.</param>
public sealed record ProfileOfferItem(ProductTO product, OffersTO.OfferTO offer);

/// <summary>How an offer is shown, and where.</summary>
public sealed class OfferCustomData
{
    /// <summary>Whether the offer may open by itself.</summary>
    public bool showAuto;

    /// <summary>Whether the offer is shown beside its chain, not in it.</summary>
    public bool isMain;
}
