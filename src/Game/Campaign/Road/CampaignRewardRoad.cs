using Stage.Windows;
using VL2.Database;
using VL2.Rewards;
using static VL2.ServerApi.CampaignSeasonDataTO;

namespace VL2.Campaign;

/// <summary>Opens the window with a campaign's rewards for medals.</summary>
internal static class CampaignRewardRoad
{
    public static void Show(CampaignMapInfo campaign)
        => WindowSystem.Show<CommonTrophyRoadScreen>(screen
            => screen.OnParametersPass(campaign.title, "Campaign|Road", () => Describe(new(campaign))));

    private static CommonTrophyRoadScreen.Road Describe(CampaignRewards season)
    {
        var treasure = season.knowsTreasure ? season.treasure : [];
        return new(season.medals, season.goal, [.. season.chests.Select(GetStep)], season.TakeAll)
        {
            offer = season.canBuyTreasure ? GetOffer(season) : null,
        };

        RoadComponent.Step GetStep(RewardTO chest, int index)
            => new(chest.stars,
                [GetReward(chest, isLocked: false), .. treasure.Skip(index).Take(1).Select(part => GetReward(part, !season.hasTreasure))]);

        RoadComponent.Reward GetReward(RewardTO reward, bool isLocked)
            => new(reward.things, season.IsTaken(reward), source => season.Take(reward, source), isLocked);
    }

    private static RoadOffer GetOffer(CampaignRewards season)
    {
        var atOnce = season.treasure.Count(part => season.medals >= part.stars);
        return new("Campaign|Treasure", [CraftManager.MakeCargo(GiftType.CampaignEpisode, season.id, 1)], atOnce, season.treasurePrice,
            season.BuyTreasure)
        { sign = "icon/treasure", words = "Campaign|TreasureText", oldPrice = season.treasureOldPrice };
    }
}
