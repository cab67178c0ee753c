using VL2.ServerApi;
using static VL2.ServerApi.OffersTO;

namespace VL2.Profiles;

/// <summary>What is offered to the player for a while.</summary>
public sealed class ProfileOffers
{
    private OfferTO[] offers = [];
    private ProductTO[] products = [];
    private Countdown time = new();

    /// <summary>All offers, the most important first. Offers that belong together are one.</summary>
    public ProfileOffer[] items { get; private set; } = [];

    /// <summary>Takes over what the profile says of the offers.</summary>
    /// <returns>Whether there are others, or others can be bought.</returns>
    public bool SetInfo(OffersTO? data)
    {
        var before = offers;
        offers = data?.items ?? [];
        time = new(offers.Where(offer => offer.activated).Select(offer => (double)offer.sec));
        Assemble();
        return !before.Select(GetState).SequenceEqual(offers.Select(GetState));
    }

    /// <summary>Adds offers that wait to be activated. All others come with the profile.</summary>
    /// <returns>Whether there are new ones.</returns>
    public bool Add(OffersTO data)
    {
        OfferTO[] added = [.. (data.items ?? []).Where(offer => !offer.activated && !Array.Exists(offers, known => known.id == offer.id))];
        offers = [.. offers, .. added];
        Assemble();
        return added.Length > 0;
    }

    /// <summary>Takes over what the shop says of their content.</summary>
    public void SetData(params IEnumerable<ProductTO> products)
    {
        this.products = [.. products];
        Assemble();
    }

    /// <summary>The offers that the player can look at, also those whose time begins only when they do.</summary>
    public ProfileOffer[] GetOpenItems() => [.. items.Where(offer => (!offer.data.activated || IsActive(offer.data)) && IsComplete(offer))];

    /// <summary>Seconds until an offer ends; below 0 for one without an end.</summary>
    public long GetSeconds(ProfileOffer offer)
        => offer.data.sec < 0 ? -1 : time.GetSeconds(Array.Find(offers, known => known.id == offer.data.id)?.sec ?? 0);

    public bool UpdateTick(float deltaTime) => time.Tick(deltaTime);

    private void Assemble() => items = [.. OfferChains
        .Assemble([.. offers.Select(offer => new ProfileOffer(offer, products.Where(product => product.offer == offer.id)))])
        .OrderByDescending(offer => offer.data.weight).ThenBy(offer => offer.data.id)];

    private bool IsActive(OfferTO offer) => offer.activated && (offer.sec < 0 || time.GetSeconds(offer.sec) > 0);

    private static bool IsComplete(ProfileOffer offer) => !offer.isInGroup || (offer.items.Length > 1 && !offer.items.Contains(null));

    private static (int, bool, int, bool, int) GetState(OfferTO offer)
        => (offer.id, offer.activated, offer.viewCounter, offer.purchasable, offer.purchaseCount);
}

/// <summary>Makes one offer of those that belong together.</summary>
internal static class OfferChains
{
    /// <summary>Offers without a group stay as they are.</summary>
    public static IEnumerable<ProfileOffer> Assemble(IEnumerable<ProfileOffer> offers)
        => offers.GroupBy(offer => offer.data.groupId).SelectMany(group => group.First().isInGroup ? AssembleGroup([.. group]) : group);

    /// <summary>
    /// Makes one offer of a group. One of them holds the others: the one that lets the player choose, or the first of a chain. What doesn't fit in
    /// stays beside it.
    /// </summary>
    private static IEnumerable<ProfileOffer> AssembleGroup(ProfileOffer[] members)
    {
        var choice = members.FirstOrDefault(offer => offer.isChoice && offer.items.Length > 0);
        if ((choice ?? members.FirstOrDefault(CanBeginChain)) is not { } holder) return members;

        var items = new ProfileOfferItem?[members.Length];
        var rest = new List<ProfileOffer>();
        foreach (var member in members)
        {
            if (member == holder || (!member.isChoice && !member.view.isMain && member.items.Length == 1)) Put(member);
            else if (choice == null) rest.Add(member);
        }
        holder.items = items;
        return [holder, .. rest];

        void Put(ProfileOffer member)
        {
            var index = member.data.sequenceIndex;
            if (index >= 0 && index < items.Length) items[index] = member.items[0];
        }
    }

    private static bool CanBeginChain(ProfileOffer offer) => offer.items.Length > 0 && !offer.view.isMain;
}
