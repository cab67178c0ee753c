using Server.People;
using static VL2.ServerApi.ClientDataTO;

namespace Server.Endpoints;

/// <summary>Shows how far somebody has come in the campaigns.</summary>
internal static class CampaignRecords
{
    public static CampaignTO Of(Turn turn) => new()
    {
        items =
        [
            .. from map in turn.person.campaign.stars
               group map.Key by map.Value into maps
               select new CampaignTO.ItemTO { stars = maps.Key, mapIds = [.. maps] },
        ],
        seasons = [.. Conquest.GetAll(turn).Select(conquest => Show(turn, conquest))],
        skirmishes = [.. turn.person.campaign.skirmishes.Select(place => new CampaignTO.SkirmishTO { id = place.Key, victories = place.Value })],
        lastNumber = turn.person.campaign.lastNumber,
    };

    /// <summary>With the chests that weren't opened yet, reached or not.</summary>
    private static CampaignTO.SeasonTO Show(Turn turn, Conquest conquest)
    {
        var opened = turn.person.campaign.opened.GetValueOrDefault(conquest.number, []);
        return new()
        {
            id = conquest.number,
            stars = conquest.stars,
            rewards = [.. from chest in Enumerable.Range(0, turn.economy.campaign.chests.Length)
                          where !opened.Contains(chest)
                          select new CampaignTO.RewardTO { id = chest + 1 }],
            paidRewards = [],
        };
    }
}
