using VL2.Profiles;
using static VL2.ServerApi.ProfileResponseTO;
using Road = VL2.ServerApi.HeroResponseTO.Hero.HeroTrophyRoad;

namespace Game.Tests.Profiles;

public class HeroTrophyRoadTests
{
    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(49, 0, 0.98, 0)]
    [InlineData(50, 1, 0, 1)]
    [InlineData(125, 2, 0.25, 2)]
    [InlineData(200, 3, 1, 4)] // including the pass of the second rank
    public void PointsDetermineReachedStepsAndRewards(int points, int reached, float progress, int rewards)
    {
        var road = Make(new() { points = points, ranks = [default, new() { hasPass = true }] });
        Assert.Equal(reached, road.ranks.SelectMany(rank => rank.steps).Count(step => step.isReached));
        Assert.Equal(progress, road.GetCurrentProgress(), 0.001);
        Assert.Equal((rewards, reached == 3), (road.notTakenCount, road.GetNextStep() == null));
    }

    [Theory]
    [InlineData(0, 2, 0)]
    [InlineData(75, 2, 0.75)]
    [InlineData(100, 3, 0)]
    [InlineData(175, 3, 0.75)]
    [InlineData(200, 0, 0)] // after the last rank there are only rewards
    public void PointsDetermineNextRankAndProgress(int points, int next, float progress)
    {
        var road = Make(new() { points = points }, new Road.Rank { steps = [MakeStep(300)] });
        Assert.Equal(next, road.GetNextRank(road.points));
        if (next > 0) Assert.Equal(progress, road.GetProgress(next, points), 0.001);
    }

    [Fact]
    public void PassRewardsAreVisibleWithoutPass()
    {
        var road = Make(new() { points = 100, ranks = [new() { rewards = [new() { cargoFreeTaken = true }, new()] }] });
        Assert.Equal(1, road.notTakenCount);
        var step = road.ranks[0].steps[0];
        Assert.Equal((false, true), (step.CanTake(withPass: true), step.CanTake(withPass: true, checkPass: false)));
    }

    private static HeroTrophyRoad Make(HeroTrophyRoadTO progress, params Road.Rank[] more)
        => new(progress, new() { ranks = [new() { steps = [MakeStep(50), MakeStep(100)] }, new() { steps = [MakeStep(200)] }, .. more] });

    private static Road.Step MakeStep(int points) => new() { points = points, cargoFree = new(), cargoPass = new() };
}
