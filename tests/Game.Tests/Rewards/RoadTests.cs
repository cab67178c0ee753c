using Game.Tests.Online;
using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Rewards;

public sealed class RoadTests : OnlineTest<FakeServer>
{
    public RoadTests()
    {
        Scene.Find("components/road")!.Open(driver.stage, pictures);
        driver.Settle();
    }

    [Fact]
    public void LongRoadOpensAtNextRewardAndArrowsScrollIt()
    {
        Assert.Contains("\"300\"", driver.Dump());
        driver.Click("icon/arrow");
        driver.Settle();
        Assert.DoesNotContain("\"300\"", driver.Dump());
        driver.Click("icon/left");
        driver.Settle();
        Assert.Contains("\"300\"", driver.Dump());
    }

    [Fact]
    public void RoadArrowShowsBestRewardEvenIfSecondInItsStep()
    {
        var (gold, chest) = (CraftManager.MakeCargo(GiftType.Gold, 0, 10), CraftManager.MakeCargo(GiftType.Chest, 13, 1));
        var road = WindowSystem.Current!.FindAllInChildren<RoadComponent>().First();
        road.SetInfo([.. Enumerable.Range(1, 60).Select(goal => new RoadComponent.Step(goal, Offer(gold), Offer(goal == 50 ? chest : gold)))], 0);
        driver.Settle();
        var picture = GameResourcesManager.Get(chest).GetIcon();
        Assert.NotNull(road.FindInChildren<ImageComponent>(image => image.picture == picture && image.isActiveInTree));

        static RoadComponent.Reward Offer(CargoTO cargo) => new([cargo], isTaken: false, _ => { });
    }

    [Fact]
    public void RoadBuildsOnlyVisibleSteps()
    {
        var road = WindowSystem.Current!.FindAllInChildren<RoadComponent>().First();
        for (var press = 0; press < 3; press++)
        {
            Assert.InRange(road.FindAllInChildren<RewardItemComponent>().Count(item => item.isActiveInTree), 10, 24); // of 60
            driver.Click("icon/arrow");
            driver.Settle();
        }
        Assert.Contains("\"1,300\"", driver.Dump());
    }

    [Fact]
    public void ARoadCutsNoRewardAtItsEdgesAlsoWhenItGetsNarrower()
    {
        driver.Resize(1180, 720, 1);
        driver.Settle();
        var road = WindowSystem.Current!.FindAllInChildren<RoadComponent>().First();
        var view = road.FindInChildren<ScrollComponent>()!.placeOnStage;
        var cut = road.FindAllInChildren<RewardItemComponent>().Where(item => item.isActiveInTree).Select(item => item.placeOnStage)
            .Where(bounds => IsCut(bounds, view.xMin) || IsCut(bounds, view.xMax));
        Assert.Empty(cut);

        static bool IsCut(Rect bounds, float edge) => bounds.xMin < edge - 0.5f && bounds.xMax > edge + 0.5f;
    }

    /// <summary>A road loses its steps when its quests end while the page is open.</summary>
    [Fact]
    public void ARoadCanLoseAllItsSteps()
    {
        var road = WindowSystem.Current!.FindAllInChildren<RoadComponent>().First();
        road.SetInfo([], reached: 0);
        driver.Settle();
        Assert.DoesNotContain(road.FindAllInChildren<RewardItemComponent>(), item => item.isActiveInTree);
    }
}
