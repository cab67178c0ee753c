using KX.Content;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.CampaignSeasonDataTO;

namespace VL2.Campaign;

/// <summary>What the stars of a campaign have brought the player, and what they still can.</summary>
public sealed class CampaignSeason(CampaignMapInfo campaign)
{
    private readonly SeasonTO data = ServerTables.instance.campaigns.data.seasons?.FirstOrDefault(season => season.id == campaign.groupId) ?? new();
    private readonly ClientDataTO.CampaignTO.SeasonTO? own = SocialUtils.player.binData.campaign.GetSeason(campaign.groupId);

    public int id => campaign.groupId;

    public LocalizationKey title => campaign.title;

    public int stars { get; } = Count(campaign);

    public int mostStars => campaign.mostStars;

    public RewardTO[] chests => Show(data.rewards);

    /// <summary>How many stars lead to the next chest, or to the end of the road.</summary>
    public int goal => nextChest?.stars ?? mostStars;

    /// <summary>Rewards beside the chests, for players who have bought the treasure. Newcomers hear of no second ones.</summary>
    public RewardTO[] treasure => hasTreasure || !SocialUtils.player.isNewcomer ? Show(data.paidRewards) : [];

    public bool hasTreasure => own?.hasPaid == true;

    /// <summary>Whether the player has heard of the treasure, which nobody does before their first chest there.</summary>
    public bool knowsTreasure => treasure.Length > 0 && (hasTreasure || stars >= treasure[0].stars);

    public bool canBuyTreasure => knowsTreasure && !hasTreasure;

    public CostTO[] treasurePrice => sold?.price ?? [];

    /// <summary>The usual price, while the treasure is cheaper.</summary>
    public CostTO[]? treasureOldPrice => sold?.oldPrice;

    /// <summary>The reward that players remember when they think of this campaign.</summary>
    public RewardTO? mainReward => treasure.LastOrDefault() ?? chests.LastOrDefault();

    public int readyChests => ownRewards.Count(IsReady);

    /// <summary>The next chest for which the player needs stars; null once they have reached all.</summary>
    public RewardTO? nextChest => chests.FirstOrDefault(chest => stars < chest.stars);

    /// <summary>A chest that waits, or else the next one; null once all are taken.</summary>
    public RewardTO? shownChest => ownRewards.LastOrDefault(IsReady) ?? nextChest;

    /// <summary>The player's stars in all campaigns before this one.</summary>
    public int starsBefore => CampaignManager.GetCampaignMapInfoGroups().TakeWhile(other => other != campaign).Sum(Count);

    public int starsToOpen => data.starsToOpen;

    /// <summary>The price of the way there, for whoever doesn't want to wait until they have enough stars.</summary>
    public CostTO[] price => data.gate?.price ?? [];

    /// <summary>
    /// Whether the player can go there. As long as no server has told what it takes, only campaigns that are free for everybody are open.
    /// </summary>
    public bool isOpen
        => campaign.canPlayForFree || SocialUtils.player.purchasedCampaigns.Contains(id) || (data.id == id && starsBefore >= starsToOpen);

    /// <summary>The money that a victory brings to whoever has so many stars of the map already.</summary>
    public static CostTO[] GetPrize(AIComplexity before, AIComplexity victory)
    {
        var data = ServerTables.instance.campaigns.data;
        var stars = (data.stars ?? []).Take((int)victory).Skip((int)before).ToArray();
        return new CostResources(gold: data.goldOfVictory + stars.Sum(star => star.gold), gems: stars.Sum(star => star.gems)).ToCostArray();
    }

    /// <summary>
    /// Whether the player has taken a reward. The server names those that wait, but doesn't know yet of stars that were won without it.
    /// </summary>
    public bool IsTaken(RewardTO reward)
        => own != null && own.stars >= reward.stars && !(own.rewards ?? []).Concat(own.paidRewards ?? []).Any(left => left.id == reward.id);

    /// <summary>All rewards that can be taken now.</summary>
    public IEnumerable<CargoTO> GetReady() => ownRewards.Where(IsReady).SelectMany(reward => reward.things);

    public void Take(RewardTO reward, WindowComponent source) => Take(reward.id, source);

    public void TakeAll(WindowComponent source) => Take(CampaignChestTO.All, source);

    /// <summary>Buys the treasure. What the player has reached of it comes at once.</summary>
    public void BuyTreasure(CostButtonComponent button) => PurchasesManager.Buy(button, sold!.id);

    /// <param name="onEnd">Called with whether the way there is open now.</param>
    public void Buy(CostButtonComponent button, Action<bool> onEnd) => PurchasesManager.Buy(button, data.gate!.id, isOpen =>
    {
        if (isOpen) AnalyticsManager.SendEvent("campaign_buy", ("id", $"{id}"));
        onEnd(isOpen);
    });

    private ProductTO? sold
        => SocialUtils.player.shop.FindBargain(CraftManager.MakeCargo(GiftType.CampaignEpisode, id, 1)) ?? data.treasure;

    private IEnumerable<RewardTO> ownRewards => hasTreasure ? chests.Concat(treasure) : chests;

    /// <summary>The rewards as they are for the player.</summary>
    private RewardTO[] Show(RewardTO[]? rewards) => [.. (rewards ?? []).Select(reward => new RewardTO
    {
        id = reward.id, stars = reward.stars,
        things = Array.ConvertAll(reward.things, thing => SocialUtils.player.surplus.Replace(thing, IsTaken(reward))),
    })];

    private void Take(int number, WindowComponent source) => new Claim<OpenCampaignCargoResponseTO>(source)
    {
        request = answer => NetworkManager.OpenCampaignChest(id, number, answer),
        drops = data => data.drops,
    }.Start();

    private bool IsReady(RewardTO reward) => reward.cargo != null && stars >= reward.stars && !IsTaken(reward);

    private static int Count(CampaignMapInfo campaign)
        => Enumerable.Range(0, campaign.maps.Length).Sum(index => (int)CampaignManager.GetMaxCompletedComplexity(campaign, index));
}
