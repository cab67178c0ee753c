using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.Gameplay;
using VL2.ServerApi;
using static VL2.ServerApi.ClientDataTO.CampaignTO;

namespace Server.Tests.People;

public sealed class CampaignTests
{
    private readonly PlayerSimulation simulation = new();
    private readonly CampaignMapInfo[] campaigns;
    private long battles;

    public CampaignTests() => campaigns = [.. simulation.player.server.records.Get<CampaignMapInfo>().OrderBy(campaign => campaign.groupId)];

    private SeasonTO season => simulation.profile.data!.campaign!.seasons![0];

    [Fact]
    public void CampaignVictoryGivesMatchRewardsAndEachMedalOnce()
    {
        var gold = simulation[Currency.Gold];
        var answer = Fight(0, 3);
        Assert.Equal((50, 1, 50), (answer.gold, answer.gems, answer.drop!.experience));
        Assert.Equal((gold + 70, 3), (simulation[Currency.Gold], season.stars));
        Assert.NotNull(answer.drop.slotChest);
        var promised = simulation.player.Call(Calls.Campaign.GetSeasons);
        Assert.Equal(70, promised.goldOfVictory + promised.stars!.Take(3).Sum(star => star.gold));
        Assert.Equal(promised.stars!.Take(3).SelectMany(star => star.things).Sum(thing => thing.soul?.count),
            Assert.Single(answer.medals!, thing => thing.soul?.heroId == answer.drop.heroId).soul!.count);
        Assert.Equal((GiftType.SkinHero, GiftType.Chest), // both are in the last chest of the land
            ((GiftType)promised.seasons![0].rewards![^1].cargo!.type, (GiftType)Assert.Single(promised.seasons[0].rewards![^1].more!).type));

        Assert.Equal(0, Fight(0, 1).gold);
        Assert.Equal(40, Fight(0, 4).gold);
        Assert.Equal((4, 4), (season.stars, simulation.profile.data!.statistics!.stats![(int)PlayerStatistic.Key.CampaignStars]));
        Assert.Equal((10, 40),
            (PlayerSimulation.Count(Fight(0, 4, won: false).drop!.bonus![0], Currency.Gold), Fight(0, 4, won: false).drop!.experience));
    }

    [Fact]
    public void MedalsOpenEachChestOnce()
    {
        var chest = new CampaignChestTO { seasonId = 1, id = 1 };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.OpenCampaignChest, chest));
        Fight(0, 4);
        Assert.Contains(season.rewards!, reward => reward.id == 1);
        Assert.Equal((int)ChestKind.Pouch, simulation.player.Call(Calls.Rewards.OpenCampaignChest, chest).drops![0].chestId);
        Assert.DoesNotContain(season.rewards!, reward => reward.id == 1);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Rewards.OpenCampaignChest, chest));
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Rewards.OpenCampaignChest, new CampaignChestTO { seasonId = 1, id = 9 }));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the hero was added to the chest after the player had opened it
    public void FirstLandGivesItsHeroAndCardsOnce(bool isLate)
    {
        var (trickster, leader, souvenirs) = (6, simulation.profile.heroClientId, simulation.economy.campaign.souvenirs);
        if (isLate) simulation.economy.campaign.souvenirs = [];
        for (var map = 0; map < 4; map++) Fight(map, stars: 4);
        var all = new CampaignChestTO { seasonId = 1, id = CampaignChestTO.All };
        var things = simulation.player.Call(Calls.Rewards.OpenCampaignChest, all).drops![0].slots!;
        _ = simulation.profile; // confirms the heroes who have joined with new levels
        simulation.economy.campaign.souvenirs = souvenirs;
        if (isLate) things = [.. simulation.profile.drops!.SelectMany(drop => drop.slots!)];
        Assert.Equal(trickster, Assert.Single(things, thing => thing.hero != null).hero!.heroId);
        var cards = simulation.economy.cards.all.Where(card => card.hero == trickster).Select(card => card.clientId);
        Assert.All(cards, card => Assert.Contains(things, thing => thing.card?.skillId == card));
        Assert.Equal(leader, simulation.profile.heroClientId);
        Assert.DoesNotContain(simulation.profile.drops!.SelectMany(drop => drop.slots!), thing => thing.hero?.heroId == trickster);
    }

    /// <summary>Older games don't ask for the rewards, because they wouldn't show them.</summary>
    [Fact]
    public void OpeningAChestAlsoClaimsMedalRewards()
    {
        Fight(0, 4);
        Fight(1, 4);
        Assert.Null(simulation.player.Call(Calls.Rewards.OpenCargo, new OpenCargoTO()).forMedals);
        Assert.Contains(season.rewards!, reward => reward.id == 1);
        simulation.Change(person => person.chests.Add(ChestKind.Pouch));
        var both = simulation.player.Call(Calls.Rewards.OpenCargo, new OpenCargoTO { withMedals = true });
        Assert.Equal((null, 8), (both.drop!.medals, Assert.Single(both.forMedals!).medals));
        Assert.DoesNotContain(season.rewards!, reward => reward.id < 3);
        Assert.Empty(simulation.player.Call(Calls.Rewards.OpenCargo, new OpenCargoTO { withMedals = true }).forMedals!);
    }

    [Fact]
    public void AnOwnerCanLeaveChestsEmpty()
    {
        var economy = EconomyReader.Load();
        economy.campaign.chests[0].reward = economy.campaign.treasures[0].rewards[1] = [];
        var land = new PlayerSimulation(economy: economy).player.Call(Calls.Campaign.GetSeasons).seasons![0];
        Assert.Equal([true, false], land.rewards!.Take(2).Select(reward => reward.cargo == null));
        Assert.Equal([false, true], land.paidRewards!.Take(2).Select(reward => reward.cargo == null));
    }

    [Fact]
    public void TreasureGivesReachedRewardsAtOnceAndTheRestLater()
    {
        var land = simulation.player.Call(Calls.Campaign.GetSeasons).seasons![0];
        var (first, second) = (Ask(land.paidRewards![0].id), Ask(land.paidRewards[1].id));
        Fight(0, 4);
        simulation.Change(person => person.balance[Currency.Gems] = 2 * land.treasure!.price![0].currency.count);
        simulation.Change(person => person.heroes.Add(new() { clientId = land.paidRewards[0].cargo!.soul!.heroId }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.OpenCampaignChest, first));

        var treasure = new BuyFairTO { id = land.treasure!.id, count = 1 };
        var souls = simulation.player.Call(Calls.Shop.Buy, treasure).chests![0].slots!.Single(cargo => cargo.soul != null).soul!;
        Assert.Equal((land.paidRewards[0].cargo!.soul!.heroId, land.paidRewards[0].cargo!.soul!.count), (souls.heroId, souls.count));
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, treasure));
        Assert.Equal(land.treasure!.price![0].currency.count, simulation[Currency.Gems]);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Rewards.OpenCampaignChest, first));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.OpenCampaignChest, second));

        Fight(1, 4);
        simulation.player.Call(Calls.Rewards.OpenCampaignChest, Ask(land.rewards![1].id)); // the treasure's part is left
        Assert.Equal(8, Assert.Single(simulation.player.Call(Calls.Rewards.OpenCampaignChest, Ask(CampaignChestTO.All)).drops!).medals);
        Assert.Equal((true, 6, 6), (season.hasPaid, season.rewards!.Length, season.paidRewards!.Length));
        Assert.Empty(simulation.player.Call(Calls.Rewards.OpenCampaignChest, Ask(CampaignChestTO.All)).drops!);

        static CampaignChestTO Ask(int id) => new() { seasonId = 1, id = id };
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheNextCampaignOpensWithMedalsOrForGold(bool isBought)
    {
        var gate = simulation.economy.campaign.gates[0];
        Assert.False(IsOpen());
        var product = simulation.player.Call(Calls.Campaign.GetSeasons).seasons![1].gate!;
        simulation.Change(person => person.balance[Currency.Gold] = gate.price.CountOf<Gold>());
        if (isBought) simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = product.id, count = 1 });
        else foreach (var map in campaigns[0].maps.Take(gate.stars / 4)) simulation.Change(person => person.campaign.stars[map.mapInfo!.mapId] = 4);
        Assert.Equal(isBought ? 0 : gate.price.CountOf<Gold>(), simulation[Currency.Gold]);
        Assert.Equal(isBought ? [2] : [], simulation.profile.purchasedCampaigns!);
        Assert.True(IsOpen());
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = product.id, count = 1 }));

        bool IsOpen()
        {
            var isOpen = false;
            simulation.Do(context => isOpen = CampaignBattleRewards.FindError(context, campaigns[1].maps[0].mapInfo!.mapId, 1) == null);
            return isOpen;
        }
    }

    /// <summary>Otherwise a program that wins the same battle twice a minute would earn more in a night than others in months.</summary>
    [Fact]
    public void DailyRewardsForRepeatedBattlesAreLimited()
    {
        Fight(0, stars: 1);
        var repeats
            = Enumerable.Range(0, simulation.economy.matches.repeatsADay + 1).Select(i => Fight(0, stars: 1, won: i % 2 == 0).drop!).ToArray();
        Assert.All(repeats[..^1], drop => Assert.NotEqual(0, drop.experience));
        Assert.Equal((0, BattleDropTO.NoRewardReason.Repeat), (repeats[^1].experience, repeats[^1].noSpoils));
        Assert.NotEqual(0, Fight(0, stars: 2).drop!.experience);
        simulation.PassDays(1);
        Assert.NotEqual(0, Fight(0, stars: 2).drop!.experience);
    }

    /// <summary>Settles a battle that the server has verified.</summary>
    private CampaignResponseTO Fight(int index, int stars, bool won = true)
    {
        CampaignResponseTO? answer = null;
        simulation.Do(context => answer = context.Settle(new CampaignBattleResult
        {
            number = ++battles,
            map = campaigns[0].maps[index].mapInfo!.mapId,
            difficulty = stars,
            length = 100_000,
            won = won,
        }));
        return answer!;
    }
}
