/*
 * Checks when a tower shoots, whom it hits and how its kills are counted. MarchPast lays out the
 * map and March sends the first building's garrison along the route, after which a test runs a
 * fixed number of ticks or waits for a bullet or a kill. The tower is the third building added, so
 * the helpers read it as points[2]. Some tests change units, owner or state in the middle of the
 * march, so the order of waiting and changing matters.
 */
using Simulation.Tests.Routes;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace Simulation.Tests.Battles;

public class TowerTests
{
    /// <summary>An army walks from the first building to the second, past a tower beside the route.</summary>
    private static TestMatch MarchPast(int towerOwner, int units = 16, Mode mode = Mode.FFA) => new TestMatch { playersCount = 3, mode = mode }
        .Add(-700, 0, 1, units).Add(700, 0, 2, 500).Add(0, 100, towerOwner, 10, PointInfo.Type.Tower).Add(0, -600, 3, 10);

    /// <summary>
    /// With 0 ticks the army has its order but has not moved yet, so the caller can wait for an
    /// exact moment with RunUntil.
    /// </summary>
    private static Battle March(TestMatch match, int ticks)
    {
        var battle = match.Load();
        var points = battle.gameplay.points;
        points[0].garrison.Go(points[1], (int)points[0].garrison.value);
        battle.Run(ticks);
        return battle;
    }

    private static int KillsOf(Battle battle) => battle.gameplay.points[2].towerModule.values.killCount;

    /// <summary>
    /// A first index of 0 means that the list of bullets is empty.
    /// </summary>
    private static bool IsBulletFlying(Battle battle) => battle.currentState.lists.value.bullets.first != 0;

    /// <summary>
    /// Owners count from 1, and in COOP the first and third players are allies. That is why owner 3
    /// shoots in FFA but not in COOP, while owner 2 still does.
    /// </summary>
    [Theory]
    [InlineData(0, Mode.FFA, true)]
    [InlineData(1, Mode.FFA, false)]
    [InlineData(3, Mode.FFA, true)]
    [InlineData(3, Mode.COOP, false)]
    [InlineData(2, Mode.COOP, true)]
    public void ATowerShootsAtEnemiesOnly(int owner, Mode mode, bool shoots)
    {
        var battle = March(MarchPast(owner, mode: mode), 400);
        var dead = battle.players.players[0].stats.Get(PlayerStatistic.Key.UnitsDeadByTower);
        Assert.Equal(shoots, dead > 0);
        // the neutral side has no statistics
        Assert.Equal(owner == 0 ? 0 : dead, KillsOf(battle));
    }

    [Fact]
    public void ATowerBetweenTwoArmiesIsEquallyDangerousToBoth()
    {
        // The layout is symmetric around the neutral tower: the armies walk in opposite directions
        // at an equal distance from it, so the layout favours neither.
        var battle = new TestMatch().Add(-700, 60, 1, 60).Add(700, -60, 2, 60).Add(700, 60, 1, 10).Add(-700, -60, 2, 10)
            .Add(0, 0, 0, 10, PointInfo.Type.Tower).Load();
        var points = battle.gameplay.points;
        points[0].garrison.Go(points[2], 60);
        points[1].garrison.Go(points[3], 60);
        battle.Run(500);
        float[] dead = [.. battle.players.players.Select(player => player.stats.Get(PlayerStatistic.Key.UnitsDeadByTower))];
        Assert.InRange(dead.Min(), 4, 50);
        // The losses may differ by one, since the total number of kills can be odd.
        Assert.InRange(dead.Max() - dead.Min(), 0, 1);
    }

    [Fact]
    public void ATowerShootsAsOftenAsItsRateSays()
    {
        // The column of 600 units keeps the tower supplied with targets during the whole
        // measurement.
        var battle = March(MarchPast(2, 600), 0);
        battle.RunUntil(() => KillsOf(battle) > 0);
        // Counting starts at the first kill, so the wait for a target is left out. At 30 ticks a
        // shot, 33 shots need 990 ticks and a 34th would need 1020, so 1015 lies between them.
        battle.Run(1015);
        Assert.Equal(1 + 33, KillsOf(battle));
    }

    /// <summary>The bullet speed is compared with units, which walk 90 per second.</summary>
    [Theory]
    [InlineData(90)]
    [InlineData(60)]
    public void SlowBulletsHitApproachingUnits(float speed)
    {
        var match = MarchPast(2);
        match.ChangeBuildings(building => building.fireMetersPerSecond = speed);
        // A bullet no faster than the units can still meet those that come towards the tower, so
        // some kills are required, but only a few.
        Assert.InRange(KillsOf(March(match, 400)), 2, 5);
    }

    [Fact]
    public void AUnitThatArrivesBeforeTheBulletLives()
    {
        var battle = March(MarchPast(2, 1), 0);
        // The bullet must be in the air before the unit is sped up, or the tower might never fire.
        battle.RunUntil(() => IsBulletFlying(battle));
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) unit.values.speedCoefficient = 1000;
        battle.Run(100);
        Assert.Equal(0, KillsOf(battle));
        // The bullet has to disappear along with its target instead of staying in the list.
        Assert.False(IsBulletFlying(battle));
    }

    [Fact]
    public void BulletFlightContinuesAfterRollback()
    {
        var battle = March(MarchPast(2), 0);
        battle.RunUntil(() => IsBulletFlying(battle));
        var saved = new BattleState();
        // The state is copied into a separate object, because currentState goes on changing during
        // the run.
        saved.CopyFrom(battle.currentState);
        battle.Run(15);
        Assert.Equal(1, KillsOf(battle));
        battle.currentState.CopyFrom(saved);
        // The modules must be told about the restored state before the next tick, so that what
        // they keep outside it fits again. The same 15 ticks then give the same single kill.
        foreach (var module in battle.modules) module.OnStateRestored();
        Assert.Equal(0, KillsOf(battle));
        battle.Run(15);
        Assert.Equal(1, KillsOf(battle));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TowerFindsTargetAgainAfterOwnerOrTypeChange(bool isRebuilt)
    {
        var battle = March(MarchPast(2, 1), 0);
        var (tower, players) = (battle.gameplay.points[2], battle.players.players);
        battle.RunUntil(() => tower.towerModule.values.state == TowerModule.State.Attacking);
        // The first pass turns the tower into a house or gives it to the walking unit's owner, and
        // the second undoes that. No bullet may fly after either tick, yet the tower must find the
        // unit again and kill it later.
        for (var i = 0; i < 2; i++)
        {
            if (isRebuilt) tower.baseModule.SetBuildingInfo(tower.owner.buildings.Find(i == 0 ? PointInfo.Type.House : PointInfo.Type.Tower, 1));
            else tower.SetOwner(players[i]);
            battle.AdvanceTick();
            Assert.False(IsBulletFlying(battle));
        }
        battle.Run(100);
        Assert.Equal(1, KillsOf(battle));
    }

    [Fact]
    public void TowersDoNotWasteShotsOnTheSameUnit()
    {
        // the unit walks exactly between the two towers, on the left of the route
        var battle = March(MarchPast(2, 1).Add(0, -70, 2, 10, PointInfo.Type.Tower), 0);
        // The condition is also a check made each time it is evaluated: equal first and last mean
        // one bullet at most, so the second tower does not fire at a unit already targeted.
        battle.RunUntil(() =>
        {
            var bullets = battle.currentState.lists.value.bullets;
            Assert.Equal(bullets.first, bullets.last);
            return battle.players.players[0].stats.Get(PlayerStatistic.Key.UnitsDeadByTower) > 0;
        });
    }

    [Theory]
    [InlineData(ZoneType.BlindZone, false, false)]
    [InlineData(ZoneType.None, true, false)]
    [InlineData(ZoneType.None, false, true)]
    public void TowerIgnoresHiddenUnitsAndStopsWhileFrozen(ZoneType zone, bool areInvisible, bool isFrozen)
    {
        var match = MarchPast(2);
        // The box covers the whole route. With ZoneType.None it has no effect, so the other two
        // cases test invisibility and freezing alone.
        match.map.zones.list.Add(new() { zoneType = zone, points = MapRoutesTests.Box(-1000, -200, 1000, 200) });
        // The units must have left the building before the loop can find them in groups, and after
        // 60 ticks they are still far from the tower.
        var battle = March(match, 60);
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) unit.values.invisibleTimer = areInvisible ? 100 : 0;
        if (isFrozen) battle.gameplay.points[2].shutdown.FreezeByModificator(100);
        battle.Run(400);
        Assert.Equal(0, battle.players.players[0].stats.Get(PlayerStatistic.Key.UnitsDeadByTower));
    }

    [Fact]
    public void AKillLiftsTheMoraleOfOneSideAndLowersThatOfTheOther()
    {
        var battle = March(MarchPast(2, 1), 0);
        // Starting at 50 leaves room for a change in both directions. The third player takes no
        // part and must stay at 50.
        foreach (var player in battle.players.players) player.morale.SetMoralePoints(50, GenericMoraleChangeSource.Generic);
        battle.RunUntil(() => KillsOf(battle) > 0);
        Assert.Equal([49, 51, 50], battle.players.players.Select(player => player.morale.moralePoints));
        Assert.Equal([0, 1, 0], battle.players.players.Select(player => player.values.morale.battlePoints));
    }
}
