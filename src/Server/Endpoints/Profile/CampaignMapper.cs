using Server.People;
using static VL2.ServerApi.ClientDataTO;

namespace Server.Endpoints;

/// <summary>Describes the player's progress in the campaigns to the client.</summary>
internal static class CampaignMapper
{
    public static CampaignTO Of(CallContext context) => new()
    {
        items =
        [
            .. from map in context.person.campaign.stars
               group map.Key by map.Value into maps
               select new CampaignTO.ItemTO { stars = maps.Key, mapIds = [.. maps] },
        ],
        seasons = [.. Conquest.GetAll(context).Select(conquest => Show(context, conquest))],
        skirmishes = [.. context.person.campaign.skirmishes.Select(place => new CampaignTO.SkirmishTO { id = place.Key, victories = place.Value })],
        lastNumber = context.person.campaign.lastNumber,
        numbers = [.. context.person.campaign.numbers.free],
    };

    /// <summary>One campaign, with all rewards that the player hasn't taken yet, whether they have reached them or not.</summary>
    private static CampaignTO.SeasonTO Show(CallContext context, Conquest conquest)
    {
        var progress = context.person.campaign;
        return new()
        {
            id = conquest.number,
            stars = conquest.medals,
            hasPaid = progress.treasures.ContainsKey(conquest.number),
            rewards = FindLeft(context.economy.campaign.chests.Length, progress.opened, isTreasure: false),
            paidRewards = FindLeft(conquest.treasure?.rewards.Length ?? 0, progress.treasures, isTreasure: true),
        };

        CampaignTO.RewardTO[] FindLeft(int count, Dictionary<int, HashSet<int>> taken, bool isTreasure) =>
        [
            .. from step in Enumerable.Range(0, count).Except(taken.GetValueOrDefault(conquest.number, []))
               select new CampaignTO.RewardTO { id = MedalRoad.GetNumber(step, isTreasure) },
        ];
    }
}
