using KX;
using VL2.Database;
using VL2.Gameplay;
using static VL2.Database.SuddenDeathInfo;

namespace Simulation.Tests.Database;

/// <summary>Tests the lookups that matches repeat all the time.</summary>
public class RecordLookupTests
{
    private readonly BuildingParametersInfo smithy = new();
    private readonly BuildingParametersInfo tower = new();
    private readonly BuildingParametersInfo ownTower = new();
    private readonly BuildingParametersInfo house;
    private readonly HeroInfo hero = new();

    public RecordLookupTests() => house = new()
    {
        upgrade = tower,
        upgrades = [smithy],
        upgradeItems = [new() { heroInfo = new() }, new() { heroInfo = hero, replaceUpgrade = ownTower, upgrades = [ownTower] }],
    };

    [Fact]
    public void AHeroCanHaveOwnUpgradesBesideTheUsualOnes()
    {
        Assert.Same(ownTower, house.GetUpgrade(hero));
        Assert.Same(tower, house.GetUpgrade(new HeroInfo()));
        Assert.Equal([smithy, ownTower], house.GetUpgrades(hero));
        Assert.Equal([smithy], house.GetUpgrades(null));
        Assert.True(house.CanUpgradeTo(ownTower, hero));
        Assert.False(house.CanUpgradeTo(ownTower, null));
    }

    [Fact]
    public void LookupsOfATickAllocateNothing()
    {
        var end = new SuddenDeathInfo { counterPhaseInfo = [new() { type = CounterPhaseType.BeforeMatchEnd, tick = 9 }] };
        var palette = new PlayerColorPalette { colors = [new() { race = RaceInfo.Race.Race1, unitColor = Color.white }] };
        var race = new RaceInfo { raceType = RaceInfo.Race.Race1 };
        var output = new List<BuildingParametersInfo>(4);
        LookUp();
        var before = GC.GetAllocatedBytesForCurrentThread();
        LookUp();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        Assert.Equal((9, Color.white), (end.GetCounterPhaseInfo(CounterPhaseType.BeforeMatchEnd).tick, palette.GetItem(race).unitColor));

        void LookUp()
        {
            output.Clear();
            house.GetUpgrades(hero, output);
            house.GetUpgrade(hero);
            house.CanUpgradeTo(tower, hero);
            end.GetCounterPhaseInfo(CounterPhaseType.BeforeMatchEnd);
            palette.GetItem(race);
        }
    }
}
