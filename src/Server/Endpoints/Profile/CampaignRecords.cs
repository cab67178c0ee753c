using Server.People;
using static VL2.ServerApi.ClientDataTO;

namespace Server.Endpoints;

/// <summary>Describes the player's progress in the campaigns to the client.</summary>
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
        numbers = [.. turn.person.campaign.numbers.free],
    };

    /// <summary>One campaign, with all rewards that the player hasn't taken yet, whether they have reached them or not.</summary>
    private static CampaignTO.SeasonTO Show(Turn turn, Conquest conquest)
    {
        var progress = turn.person.campaign;
        return new()
        {
            id = conquest.number,
            stars = conquest.medals,
            hasPaid = progress.treasures.ContainsKey(conquest.number),
            rewards = FindLeft(turn.economy.campaign.chests.Length, progress.opened, isTreasure: false),
            paidRewards = FindLeft(conquest.treasure?.rewards.Length ?? 0, progress.treasures, isTreasure: true),
        };

        CampaignTO.RewardTO[] FindLeft(int count, Dictionary<int, HashSet<int>> taken, bool isTreasure) =>
        [
            .. from step in Enumerable.Range(0, count).Except(taken.GetValueOrDefault(conquest.number, []))
               select new CampaignTO.RewardTO { id = MedalRoad.GetNumber(step, isTreasure) },
        ];
    }
}
