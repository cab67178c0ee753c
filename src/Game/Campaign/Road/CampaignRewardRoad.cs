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

    private static CommonTrophyRoadScreen.Road Describe(CampaignRewards rewards)
    {
        var treasure = rewards.knowsTreasure ? rewards.treasure : [];
        return new(rewards.medals, rewards.goal, [.. rewards.chests.Select(GetStep)], rewards.TakeAll)
        {
            offer = rewards.canBuyTreasure ? GetOffer(rewards) : null,
        };

        RoadComponent.Step GetStep(RewardTO chest, int index)
            => new(chest.stars,
                [GetReward(chest, isLocked: false), .. treasure.Skip(index).Take(1).Select(part => GetReward(part, !rewards.hasTreasure))]);

        RoadComponent.Reward GetReward(RewardTO reward, bool isLocked)
            => new(reward.things, rewards.IsTaken(reward), source => rewards.Take(reward, source), isLocked);
    }

    private static RoadOffer GetOffer(CampaignRewards rewards)
    {
        var atOnce = rewards.treasure.Count(part => rewards.medals >= part.stars);
        return new("Campaign|Treasure", [CraftManager.MakeCargo(GiftType.CampaignEpisode, rewards.id, 1)], atOnce, rewards.treasurePrice,
            rewards.BuyTreasure)
        { sign = "icon/treasure", words = "Campaign|TreasureText", oldPrice = rewards.treasureOldPrice };
    }
}
