using VL2.ServerApi;
using static VL2.ServerApi.OffersTO;

namespace VL2.Profiles;

/// <summary>The player's special offers.</summary>
public sealed class ProfileOffers
{
    private OfferTO[] offers = [];
    private ProductTO[] products = [];
    private Countdown time = new();

    /// <summary>All offers, the most important first. The offers of a group are combined into one if possible.</summary>
    public ProfileOffer[] items { get; private set; } = [];

    /// <summary>Applies the offers of the profile.</summary>
    /// <returns>Whether the offers have changed, or other products can be bought now.</returns>
    public bool SetInfo(OffersTO? data)
    {
        var before = offers;
        offers = data?.items ?? [];
        time = new(offers.Where(offer => offer.activated).Select(offer => (double)offer.sec));
        Assemble();
        return !before.Select(GetState).SequenceEqual(offers.Select(GetState));
    }

    /// <summary>Adds offers that aren't activated yet. Activated offers come with the profile.</summary>
    /// <returns>Whether there are new offers.</returns>
    public bool Add(OffersTO data)
    {
        OfferTO[] added = [.. (data.items ?? []).Where(offer => !offer.activated && !Array.Exists(offers, known => known.id == offer.id))];
        offers = [.. offers, .. added];
        Assemble();
        return added.Length > 0;
    }

    /// <summary>Applies the products that the shop lists for the offers.</summary>
    public void SetData(params IEnumerable<ProductTO> products)
    {
        this.products = [.. products];
        Assemble();
    }

    /// <summary>Returns the offers that the player can open. This includes offers whose time limit starts only when they are opened.</summary>
    public ProfileOffer[] GetOpenItems() => [.. items.Where(offer => (!offer.data.activated || IsActive(offer.data)) && IsComplete(offer))];

    /// <summary>Returns the seconds until an offer ends; negative if no time limit is running.</summary>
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

/// <summary>Combines the offers of a group into one.</summary>
internal static class OfferChains
{
    /// <summary>Combines groups. Offers without a group stay as they are.</summary>
    public static IEnumerable<ProfileOffer> Assemble(IEnumerable<ProfileOffer> offers)
        => offers.GroupBy(offer => offer.data.groupId).SelectMany(group => group.First().isInGroup ? AssembleGroup([.. group]) : group);

    /// <summary>
    /// Combines the offers of a group into one of them: the main offer of a choice, or the first offer of a chain. Offers that don't fit into a chain
    /// stay separate.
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
