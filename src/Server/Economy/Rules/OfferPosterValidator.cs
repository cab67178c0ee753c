extern alias game;
using game::VL2.Shop;

namespace Server.Economy;

/// <summary>An offer needs a poster. Without one, the game never shows it.</summary>
internal sealed class OfferPosterValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var offer in economy.offers.all)
            ExpectUse(records.Get<OfferInfo>(info => info.clientId == offer.number).Any(), offer,
                $"content/data/offers has no poster {offer.number}");
    }
}
