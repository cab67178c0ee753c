using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Rewards;

/// <summary>One step at 100 points, then a bonus for every 50, with gold for everybody and gems for owners of the pass.</summary>
public sealed class PassRoadTests
{
    private static readonly CargoTO gold = CraftManager.MakeCargo(GiftType.Gold, 0, 10), gems = CraftManager.MakeCargo(GiftType.Gems, 0, 3);

    /// <param name="taken">The rewards claimed from the free row: 0 is the step, higher numbers are bonuses.</param>
    /// <param name="passTaken">The rewards claimed from the pass's row.</param>
    /// <param name="readyGold">How many rewards of gold can be claimed. Then the same for gems.</param>
    /// <param name="next">The points of the bonus at the end of the road.</param>
    [Theory]
    [InlineData(99, true, new int[0], new int[0], 0, 0, 150)]
    [InlineData(210, false, new[] { 0 }, new int[0], 2, 0, 150)]
    [InlineData(210, false, new[] { 0, 1, 2 }, new int[0], 0, 0, 250)]
    [InlineData(210, true, new[] { 0, 1, 2 }, new int[0], 0, 3, 150)]
    [InlineData(210, true, new[] { 0, 1, 2 }, new[] { 0, 1 }, 0, 1, 200)]
    [InlineData(210, true, new[] { 0, 1, 2 }, new[] { 0, 1, 2 }, 0, 0, 250)]
    public void BonusRewardsAreClaimedSeparatelyForFreeAndPassRow(
        int points, bool hasPass, int[] taken, int[] passTaken, int readyGold, int readyGems, int next)
    {
        var road = new PassRoad(new()
        {
            steps = [new() { points = 100, cargoFree = gold, cargoPass = gems }],
            postStepReward = new() { points = 50, cargoFree = gold, cargoPass = gems },
        }, points, hasPass, taken, passTaken);
        Assert.Equal((readyGold, readyGems), (road.GetReady().Count(cargo => cargo == gold), road.GetReady().Count(cargo => cargo == gems)));
        Assert.Equal(next, road.Show(_ => { }, () => { })[^1].goal);
    }
}
