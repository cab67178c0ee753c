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

    public int stars { get; } = Count(campaign);

    public int mostStars => campaign.mostStars;

    public RewardTO[] chests => Show(data.rewards);

    /// <summary>A part beside each chest, for those who have bought it.</summary>
    public RewardTO[] treasure => Show(data.paidRewards);

    public bool hasTreasure => own?.hasPaid == true;

    /// <summary>Nobody hears of it before their first chest there.</summary>
    public bool knowsTreasure => treasure.Length > 0 && (hasTreasure || stars >= treasure[0].stars);

    public bool canBuyTreasure => knowsTreasure && !hasTreasure;

    public CostTO[] treasurePrice => data.treasure?.price ?? [];

    /// <summary>What players remember when they think of this campaign.</summary>
    public RewardTO? mainReward => treasure.LastOrDefault() ?? chests.LastOrDefault();

    public int readyChests => ownRewards.Count(IsReady);

    /// <summary>One that waits, or else the next for which the player needs stars. None once all are taken.</summary>
    public RewardTO? nextChest => ownRewards.LastOrDefault(IsReady) ?? chests.FirstOrDefault(chest => stars < chest.stars);

    /// <summary>Of all campaigns before it.</summary>
    public int starsBefore => CampaignManager.GetCampaignMapInfoGroups().TakeWhile(other => other != campaign).Sum(Count);

    public int starsToOpen => data.starsToOpen;

    /// <summary>For whoever doesn't want to wait for these stars.</summary>
    public CostTO[] price => data.gate?.price ?? [];

    /// <summary>As long as no server has told what it takes, only those are that are free for everybody.</summary>
    public bool isOpen
        => campaign.canPlayForFree || SocialUtils.player.purchasedCampaigns.Contains(id) || (data.id == id && starsBefore >= starsToOpen);

    /// <summary>The money that a victory brings to whoever has so many stars of the map already.</summary>
    public static CostTO[] GetPrize(AIComplexity before, AIComplexity victory)
    {
        var data = ServerTables.instance.campaigns.data;
        var stars = (data.stars ?? []).Take((int)victory).Skip((int)before).ToArray();
        return new CostResources(gold: data.goldOfVictory + stars.Sum(star => star.gold), gems: stars.Sum(star => star.gems)).ToCostArray();
    }

    /// <summary>The server names those that wait. Of stars that were won without it, it doesn't know yet.</summary>
    public bool IsTaken(RewardTO reward)
        => own != null && own.stars >= reward.stars && !(own.rewards ?? []).Concat(own.paidRewards ?? []).Any(left => left.id == reward.id);

    /// <summary>All that can be taken now.</summary>
    public IEnumerable<CargoTO> GetReady() => ownRewards.Where(IsReady).SelectMany(reward => reward.more!.Prepend(reward.cargo!));

    public void Take(RewardTO reward, WindowComponent source) => Take(reward.id, source);

    public void TakeAll(WindowComponent source) => Take(CampaignChestTO.All, source);

    /// <summary>What of it is reached comes at once.</summary>
    public void BuyTreasure(CostButtonComponent button) => PurchasesManager.Buy(button, data.treasure!.id);

    /// <param name="onEnd">Hears whether the way there is open now.</param>
    public void Buy(CostButtonComponent button, Action<bool> onEnd) => PurchasesManager.Buy(button, data.gate!.id, isOpen =>
    {
        if (isOpen) AnalyticsManager.SendEvent("campaign_buy", ("id", $"{id}"));
        onEnd(isOpen);
    });

    private IEnumerable<RewardTO> ownRewards => hasTreasure ? chests.Concat(treasure) : chests;

    /// <summary>As they are for the player.</summary>
    private RewardTO[] Show(RewardTO[]? rewards) => [.. (rewards ?? []).Select(reward => new RewardTO
    {
        id = reward.id, stars = reward.stars, cargo = reward.cargo == null ? null : Show(reward.cargo, IsTaken(reward)),
        more = [.. (reward.more ?? []).Select(cargo => Show(cargo, IsTaken(reward)))],
    })];

    private static CargoTO Show(CargoTO cargo, bool isTaken) => SocialUtils.player.surplus.Replace(cargo, isTaken);

    private void Take(int number, WindowComponent source) => new Claim<OpenCampaignCargoResponseTO>(source)
    {
        request = answer => NetworkManager.OpenCampaignChest(id, number, answer),
        drops = data => data.drops,
    }.Start();

    private bool IsReady(RewardTO reward) => stars >= reward.stars && !IsTaken(reward);

    private static int Count(CampaignMapInfo campaign)
        => Enumerable.Range(0, campaign.maps.Length).Sum(index => (int)CampaignManager.GetMaxCompletedComplexity(campaign, index));
}
