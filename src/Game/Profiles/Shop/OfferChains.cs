namespace VL2.Profiles;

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
