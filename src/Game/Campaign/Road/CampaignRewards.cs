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

/// <summary>The rewards for the medals of a campaign, and the player's progress.</summary>
public sealed class CampaignRewards(CampaignMapInfo campaign)
{
    private readonly SeasonTO data = ServerTables.instance.campaigns.data.seasons?.FirstOrDefault(season => season.id == campaign.groupId) ?? new();
    private readonly ClientDataTO.CampaignTO.SeasonTO? own = SocialUtils.player.binData.campaign.GetSeason(campaign.groupId);

    public int id => campaign.groupId;

    public LocalizationKey title => campaign.title;

    public int medals { get; } = Count(campaign);

    public int maxMedals => campaign.maxMedals;

    public RewardTO[] chests => Show(data.rewards);

    /// <summary>
    /// The total number of medals that the next chest requires; the number of all medals in the campaign if there is no further chest.
    /// </summary>
    public int goal => nextChest?.stars ?? maxMedals;

    /// <summary>The additional rewards for players who have bought the treasure. They are hidden from new players.</summary>
    public RewardTO[] treasure => hasTreasure || !SocialUtils.player.isNewcomer ? Show(data.paidRewards) : [];

    public bool hasTreasure => own?.hasPaid == true;

    /// <summary>Whether the treasure is shown, because the player has bought it or has enough medals for its first reward.</summary>
    public bool knowsTreasure => treasure.Length > 0 && (hasTreasure || medals >= treasure[0].stars);

    public bool canBuyTreasure => knowsTreasure && !hasTreasure;

    public CostTO[] treasurePrice => sold?.price ?? [];

    /// <summary>The usual price if the treasure is discounted; null otherwise.</summary>
    public CostTO[]? treasureOldPrice => sold?.oldPrice;

    /// <summary>The campaign's best reward; null if there is none.</summary>
    public RewardTO? mainReward => treasure.LastOrDefault() ?? chests.LastOrDefault();

    public int readyChests => ownRewards.Count(IsReady);

    /// <summary>The next chest for which the player needs more medals; null if they have enough for all.</summary>
    public RewardTO? nextChest => chests.FirstOrDefault(chest => medals < chest.stars);

    /// <summary>The next hero whom the player's medals bring, and at how many medals; null if there is none.</summary>
    public (HeroInfo hero, int medals)? newcomer
        => (from chest in chests
            where medals < chest.stars
            from thing in chest.things
            where (GiftType)thing.type == GiftType.Hero
            let hero = HeroesManager.GetInfo(CraftManager.GetGiftId(thing))
            where hero != null && !HeroesManager.HasJoined(hero)
            select ((HeroInfo, int)?)(hero, chest.stars)).FirstOrDefault();

    /// <summary>The player's medals in all campaigns before this one.</summary>
    public int medalsBefore => CampaignManager.GetCampaignMapInfoGroups().TakeWhile(other => other != campaign).Sum(Count);

    public int medalsToOpen => data.starsToOpen;

    /// <summary>
    /// How many more medals from earlier campaigns unlock this one; 0 if it is unlocked, or if the server hasn't sent the requirements.
    /// </summary>
    public int medalsMissing => isOpen ? 0 : int.Max(0, medalsToOpen - medalsBefore);

    /// <summary>The price to unlock the campaign without enough medals.</summary>
    public CostTO[] price => data.gate?.price ?? [];

    /// <summary>
    /// Whether the campaign is unlocked: it is free or bought, or the player has enough medals from earlier campaigns. Medals don't count until the
    /// server has sent the requirements.
    /// </summary>
    public bool isOpen
        => campaign.canPlayForFree || SocialUtils.player.purchasedCampaigns.Contains(id) || (data.id == id && medalsBefore >= medalsToOpen);

    /// <summary>Returns the first campaign where medals have earned a reward that the player hasn't taken; null if there is none.</summary>
    public static CampaignRewards? FindReady() => all.FirstOrDefault(campaign => campaign.readyChests > 0);

    /// <summary>Returns the first campaign that more medals would unlock; null if there is none.</summary>
    public static CampaignRewards? FindClosed() => all.FirstOrDefault(campaign => campaign.medalsMissing > 0);

    /// <summary>Returns the number of rewards in all campaigns that the player can take now.</summary>
    public static int CountReady() => all.Sum(campaign => campaign.readyChests);

    /// <summary>
    /// Returns the rewards for a victory at a difficulty, including those for new medals. <c>before</c> is the highest difficulty at which the player
    /// has already won the map. Players get resources that they can't use yet, too, but don't see them.
    /// </summary>
    public static PricePart[] GetPrize(AIComplexity before, AIComplexity victory)
    {
        var data = ServerTables.instance.campaigns.data;
        var medals = (data.stars ?? []).Take((int)victory).Skip((int)before);
        CargoTO[] all = [GiftKinds.Make(Currency.Gold, data.goldOfVictory), GetSouls(data.soulsOfVictory), .. medals.SelectMany(medal => medal.all)];
        return
        [
            .. from thing in CraftManager.SumCargo(all.Select(ForLeader))
               let resource = GameResourcesManager.Get(thing)
               where resource.value > 0 && !resource.gathersSilently
               select new PricePart(resource.type, CraftManager.GetGiftId(thing), resource.value),
        ];

        // the souls are for the hero who fights, and become gold if that hero needs no more
        static CargoTO ForLeader(CargoTO thing)
            => SocialUtils.player.surplus.Replace(thing.soul is { heroId: 0 } souls ? GetSouls(souls.count) : thing);

        static CargoTO GetSouls(int count) => GiftKinds.Make(GiftType.Soul, HeroesManager.instance.leader.clientId, count);
    }

    /// <summary>Whether the player has taken a reward. The server lists only the rewards that are left.</summary>
    public bool IsTaken(RewardTO reward)
        => own != null && own.stars >= reward.stars && !(own.rewards ?? []).Concat(own.paidRewards ?? []).Any(left => left.id == reward.id);

    /// <summary>The contents of all rewards that can be taken now.</summary>
    public IEnumerable<CargoTO> GetReady() => ownRewards.Where(IsReady).SelectMany(reward => reward.things);

    public void Take(RewardTO reward, WindowComponent source) => Take(reward.id, source);

    public void TakeAll(WindowComponent source) => Take(CampaignChestTO.All, source);

    /// <summary>Buys the treasure. The player immediately gets those of its rewards for which they have enough medals.</summary>
    public void BuyTreasure(CostButtonComponent button) => PurchasesManager.Buy(button, sold!.id);

    /// <param name="onEnd">Called with whether the campaign is unlocked now.</param>
    public void Buy(CostButtonComponent button, Action<bool> onEnd) => PurchasesManager.Buy(button, data.gate!.id, isOpen =>
    {
        if (isOpen) AnalyticsManager.SendEvent("campaign_buy", ("id", $"{id}"));
        onEnd(isOpen);
    });

    private static IEnumerable<CampaignRewards> all => CampaignManager.GetCampaignMapInfoGroups().Select(campaign => new CampaignRewards(campaign));

    private ProductTO? sold
        => SocialUtils.player.shop.FindBargain(CraftManager.MakeCargo(GiftType.CampaignEpisode, id, 1)) ?? data.treasure;

    private IEnumerable<RewardTO> ownRewards => hasTreasure ? chests.Concat(treasure) : chests;

    /// <summary>Returns the rewards, with gold instead of things that the player can't use.</summary>
    private RewardTO[] Show(RewardTO[]? rewards) => [.. (rewards ?? []).Select(reward => new RewardTO
    {
        id = reward.id, stars = reward.stars,
        things = Array.ConvertAll(reward.things, thing => SocialUtils.player.surplus.Replace(thing, IsTaken(reward))),
    })];

    private void Take(int number, WindowComponent source) => new Claim<OpenCampaignCargoResponseTO>(source)
    {
        request = callback => NetworkManager.OpenCampaignChest(id, number, callback),
        drops = data => data.drops,
        alwaysReveals = true, // a reward for so many medals is worth a look, even if it isn't in a chest
    }.Start();

    private bool IsReady(RewardTO reward) => reward.cargo != null && medals >= reward.stars && !IsTaken(reward);

    private static int Count(CampaignMapInfo campaign)
        => Enumerable.Range(0, campaign.maps.Length).Sum(index => (int)CampaignManager.GetMaxCompletedComplexity(campaign, index));
}
