/*
 * Checks what the server grants or refuses when a client reports campaign battles, opens star
 * chests or unlocks the next campaign. Tests build a report with Describe and send it through Tell
 * or Refuse, which first move the simulated clock on by 100_000, so that the time since the last
 * report isn't what gets it refused. Tests about time move the clock themselves and call the
 * endpoint directly. Each test has its own player, because xUnit creates a new instance for it.
 */
using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.ClientDataTO.CampaignTO;

namespace Server.Tests.People;

public sealed class CampaignTests
{
    private readonly Life life = new();
    private readonly CampaignMapInfo[] campaigns;
    private long battles;

    /// <summary>
    /// Sorted by groupId, so that index 0 is the campaign a new player starts in and index 1 the
    /// one behind the first gate.
    /// </summary>
    public CampaignTests() => campaigns = [.. life.player.server.records.Get<CampaignMapInfo>().OrderBy(campaign => campaign.groupId)];

    private SeasonTO season => life.profile.data!.campaign!.seasons![0];

    [Fact]
    public void AVictoryBringsWhatAMatchBringsAndEachStarOnce()
    {
        var gold = life[Currency.Gold];
        var answer = Fight(0, 3);
        // Star n of a map brings 10 * n gold, here 10 + 20 + 30 = 60. The balance grows by 80, so
        // another 20 come on top of answer.gold.
        Assert.Equal((60, 1, 50), (answer.gold, answer.gems, answer.drop!.experience));
        Assert.Equal((gold + 80, 3), (life[Currency.Gold], season.stars));
        Assert.NotNull(answer.drop.slotChest);

        // The map already has 3 stars: a victory with 1 adds nothing, and one with 4 pays for the
        // fourth alone, 40.
        Assert.Equal(0, Fight(0, 1).gold);
        Assert.Equal(40, Fight(0, 4).gold);
        Assert.Equal(4, season.stars);
        Assert.Equal((10, 40), (Life.Count(Fight(0, 4, won: false).drop!.bonus![0], Currency.Gold), Fight(0, 4, won: false).drop!.experience));
    }

    [Fact]
    public void ABattleThatIsToldTwiceCountsOnce()
    {
        // Described once and told twice, so both reports carry the same id. Two calls of Fight
        // would be two battles.
        var game = Describe(0, 1);
        Tell(game);
        var gold = life[Currency.Gold];
        Tell(game);
        Assert.Equal(gold, life[Currency.Gold]);
    }

    [Fact]
    public void WhatCannotHaveHappenedIsRefused()
    {
        var far = Enumerable.Range(1, campaigns[0].maps.Length - 1).Except(campaigns[0].zones.GetNeighbours(0)).First();
        Assert.Equal(ErrorCode.VALIDATION, Refuse(Describe(far, 1)));
        Assert.Equal(ErrorCode.VALIDATION, Refuse(Describe(0, 5)));
        Assert.Equal(ErrorCode.VALIDATION, Refuse(Describe(0, 0)));
        Assert.Equal(ErrorCode.NOT_FOUND, Refuse(new() { id = 1, game = 99999, stars = 1, win = true }));
        Fight(0, 1);
        life.now += 5000;
        // Refuse would move the clock on by 100_000 and hide the case. Here only 5000 have passed
        // since the last report.
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Campaign.Tell, Describe(0, 2)));
        Assert.Equal(1, season.stars);
    }

    [Fact]
    public void VictoriesThatHaveWaitedCountTogetherAndTheImpossibleOnesNot()
    {
        var next = campaigns[0].zones.GetNeighbours(0)[0];
        life.now += 100_000;
        // The item with 7 stars is left out without spoiling the others: 10 + 20 gold for map 0
        // and 10 for its neighbour make 40. The experience is that of a single victory.
        var answer = life.player.Call(Calls.Campaign.TellAll, new CampaignGamesTO { items = [Describe(0, 2), Describe(0, 7), Describe(next, 1)] });
        Assert.Equal((40, 3, 50), (answer.gold, season.stars, answer.drop!.experience));
        life.now += 60_000;
        // This time the whole report fails, instead of a part of it being counted.
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Campaign.TellAll, new CampaignGamesTO { items = [Describe(0, 3), Describe(0, 3), Describe(0, 3)] }));
    }

    [Fact]
    public void StarsOpenEachChestOnce()
    {
        var chest = new CampaignChestTO { seasonId = 1, id = 1 };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Rewards.OpenCampaignChest, chest));
        Fight(0, 4);
        Assert.Contains(season.rewards!, reward => reward.id == 1);
        Assert.Equal((int)ChestKind.Pouch, life.player.Call(Calls.Rewards.OpenCampaignChest, chest).drops![0].chestId);
        Assert.DoesNotContain(season.rewards!, reward => reward.id == 1);
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Rewards.OpenCampaignChest, chest));
        Assert.Equal(ErrorCode.NOT_FOUND, life.player.Fail(Calls.Rewards.OpenCampaignChest, new CampaignChestTO { seasonId = 1, id = 9 }));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheNextCampaignOpensWithStarsOrForGold(bool isBought)
    {
        var (gate, first) = (life.economy.campaign.gates[0], Describe(0, 1, campaign: 1));
        Assert.Equal(ErrorCode.VALIDATION, Refuse(first));
        var product = life.player.Call(Calls.Shop.GetToday).campaigns!.Single();
        // With exactly the price in hand, the two ways can be told apart: buying leaves 0, stars
        // leave the gold untouched.
        life.Change(person => person.balance[Currency.Gold] = gate.price.CountOf<Gold>());
        if (isBought) life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = product.id, count = 1 });
        else foreach (var map in campaigns[0].maps.Take(gate.stars / 4)) life.Change(person => person.campaign.stars[map.mapInfo!.mapId] = 4);
        Assert.Equal(isBought ? 0 : gate.price.CountOf<Gold>(), life[Currency.Gold]);
        Assert.Equal(isBought ? [2] : [], life.profile.purchasedCampaigns!);
        // The same report was refused above, so a refusal doesn't use up its id.
        Assert.Equal(10, Tell(first).gold);
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = product.id, count = 1 }));
    }

    /// <summary>
    /// Each call takes a new id, so keep the returned object to repeat a report.
    /// </summary>
    private CampaignGameTO Describe(int index, int stars, bool won = true, int campaign = 0) => new()
    {
        id = ++battles,
        game = campaigns[campaign].maps[index].mapInfo!.mapId,
        stars = stars,
        time = 100,
        heroId = 1,
        win = won,
    };

    private CampaignResponseTO Fight(int index, int stars, bool won = true) => Tell(Describe(index, stars, won));

    private CampaignResponseTO Tell(CampaignGameTO game)
    {
        life.now += 100_000;
        return life.player.Call(Calls.Campaign.Tell, game);
    }

    private ErrorCode Refuse(CampaignGameTO game)
    {
        life.now += 100_000;
        return life.player.Fail(Calls.Campaign.Tell, game);
    }
}
