extern alias game;
using game::VL2.Shop;

namespace Server.Economy;

/// <summary>The game never shows an offer without a poster.</summary>
internal sealed class PosterRule : EconomyRule
{
    protected override void Check()
    {
        foreach (var offer in economy.offers.all)
            ExpectUse(records.Get<OfferInfo>(info => info.clientId == offer.number).Any(), offer,
                $"content/data/offers has no poster {offer.number}");
    }
}
