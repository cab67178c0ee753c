using VL2.Database.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Rewards;

public class GiftTests
{
    public GiftTests() => DatabaseManager.LoadIfNeeded();

    /// <param name="sum">The sum of both rewards; null if they can't be added.</param>
    [Theory]
    [InlineData(GiftType.Gold, 0, 100, 0, 50, 150)]
    [InlineData(GiftType.LiveActivityToken, 7, 10, 7, 5, 15)]
    [InlineData(GiftType.LiveActivityToken, 7, 10, 8, 5, null)]
    [InlineData(GiftType.Chest, 11, 1, 11, 2, 3)]
    [InlineData(GiftType.Chest, 11, 1, 12, 2, null)]
    [InlineData(GiftType.Card, 2, 3, 2, 4, 7)]
    [InlineData(GiftType.Card, 2, 3, 3, 4, null)]
    [InlineData(GiftType.Soul, 0, 3, 0, 4, 7)]
    [InlineData(GiftType.Soul, 1, 3, 2, 4, null)]
    [InlineData(GiftType.HeroSkillPoints, 1, 2, 1, 3, 5)]
    [InlineData(GiftType.Hero, 4, 0, 4, 0, 1)]
    [InlineData(GiftType.Avatar, 1, 0, 1, 0, 0)]
    [InlineData(GiftType.Avatar, 1, 0, 2, 0, null)]
    [InlineData(GiftType.SkinHeroBuilding, 1, 2, 1, 2, 2)]
    [InlineData(GiftType.SkinHeroBuilding, 1, 2, 1, 3, null)]
    [InlineData(GiftType.SkinGroup, 1, 2, 1, 2, 0)]
    [InlineData(GiftType.HeroTRPass, 1, 1, 1, 2, null)]
    [InlineData(GiftType.EventPass, 3, 5, 3, 5, 5)]
    [InlineData(GiftType.Rating, 1, 10, 2, -4, 6)]
    [InlineData(GiftType.ChallengePoint, 3, 20, 3, 5, 25)]
    [InlineData(GiftType.ChallengePoint, 3, 20, 4, 5, null)]
    [InlineData(GiftType.MetaQuestDailyTokens, 0, 10, 0, 30, 40)]
    [InlineData(GiftType.Premium, 0, 7, 0, 30, 37)]
    [InlineData(GiftType.CampaignEpisode, 1, 0, 2, 0, null)]
    [InlineData(GiftType.HeroInventoryItem, 5, 2, 5, 3, 5)]
    [InlineData(GiftType.Artifact, 5, 0, 5, 0, null)]
    public void EqualRewardsBecomeOne(GiftType type, int id, int value, int otherId, int otherValue, int? sum)
    {
        var (one, other) = (CraftManager.MakeCargo(type, id, value), CraftManager.MakeCargo(type, otherId, otherValue));
        var sums = CraftManager.SumCargo([one, other]);
        if (sum == null) Assert.Equal(2, sums.Length);
        else Assert.Equal(sum, CraftManager.GetGiftValue(Assert.Single(sums)));
        // the original rewards are unchanged
        Assert.Equal(JSON.Serialize(CraftManager.MakeCargo(type, id, value)), JSON.Serialize(one));
        Assert.Equal(JSON.Serialize(CraftManager.MakeCargo(type, otherId, otherValue)), JSON.Serialize(other));
    }

    [Fact]
    public void MergedRewardsKeepOrderAndTextOfTheFirst()
    {
        var gold = CraftManager.MakeCargo(GiftType.Gold, 0, 100);
        gold.text = "from grandma";
        var sums = CraftManager.SumCargo([gold, CraftManager.MakeCargo(GiftType.Gems, 0, 5), CraftManager.MakeCargo(GiftType.Gold, 0, 200)]);
        Assert.Equal([(1, 300, "from grandma"), (2, 5, null)], sums.Select(sum => (sum.currency.clientId, sum.currency.count, sum.text)));
    }

    [Fact]
    public void PartsOfASkinAreNeverMoreThanItNeeds()
    {
        CargoTO[] parts = [Make(3, 5), Make(4, 5)];
        Assert.Equal(5, CraftManager.GetGiftValue(Assert.Single(CraftManager.SumCargo(parts))));
        Assert.Equal(7, CraftManager.GetGiftValue(Assert.Single(CraftManager.SumCargo([Make(3, 0), Make(4, 0)]))));

        static CargoTO Make(int parts, int partsMax)
            => new()
            {
                type = (int)GiftType.SkinRaceUnitPart, skinRaceUnitPart = new() { raceId = 1, skinIndex = 2, parts = parts, partsMax = partsMax },
            };
    }

    [Fact]
    public void DamagedAndUnknownRewardsAreWorthNothing()
    {
        Assert.Equal((0, 0), (CraftManager.GetGiftId(new() { type = (int)GiftType.Hero }), CraftManager.GetGiftValue(new() { type = 999 })));
        Assert.Equal(ResourceType.Gems, CraftManager.GetGiftResourceType(CraftManager.MakeCargo(GiftType.Gems, 0, 5)));
    }
}
