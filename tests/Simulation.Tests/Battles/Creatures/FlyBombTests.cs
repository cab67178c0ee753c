/*
 * Tests the pelican that flies across the map, drops bombs on buildings and can be shot down by
 * towers. Flight sets its idle time and bomb period to exactly one second, so that a test can tell
 * from the tick where it is and how many bombs have fallen. The tests load such a match, run it
 * for a number of ticks or until something happens, and read the creature's values.
 */
using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;

namespace Simulation.Tests.Battles;

public class FlyBombTests
{
    private const int TicksOfASecond = TestBattle.TicksOfASecond;

    /// <summary>A match in which a pelican flies for ten seconds, over the first player's house and a tower.</summary>
    internal static TestMatch Flight(int towerOwner, int health = 3, int maxBombs = -1)
    {
        // The house has index 0, the distant building of the second player 1 and the tower 2. The
        // flight covers 3000 units in ten seconds, so the pelican passes the house at x = 0 after
        // five.
        var match = new TestMatch().Add(0, 0, 1, 100).Add(1000, 600, 2, 50).Add(-600, 100, towerOwner, 10, PointInfo.Type.Tower);
        match.map.environment.flyBomb = new()
        {
            isEnabled = true,
            minIdleDuration = 1,
            maxIdleDuration = 1,
            minDropBombPeriod = 1,
            maxDropBombPeriod = 1,
            maxBombsByPass = maxBombs,
            health = health,
            amplitude = default,
            rallyPoints = [new() { start = new(-1500, 0), end = new(1500, 0) }],
            explosionSkillResource = new()
            {
                items = [new()
                {
                    isSpendsEnergy = true,
                    filter = new SkillPointsFilter { inRange = 160 },
                    modificators = [new PointsKillUnitsPercent { destroyPartOfUnits = 0.5f }],
                }],
            },
        };
        return match;
    }

    private static FlyBomb CreatureOf(Battle battle) => battle.environment.flyBomb!;

    [Fact]
    public void FlyBombFliesDropsBombsAndRests()
    {
        var battle = Flight(towerOwner: 0).Load();
        var creature = CreatureOf(battle);
        battle.RunUntil(() => creature.isFlying);
        Assert.InRange(battle.tick, TicksOfASecond - 2, TicksOfASecond + 2);
        battle.Run(5 * TicksOfASecond);
        Assert.InRange(creature.GetPlace(creature.values.flyTimer).x, -60, 60);
        Assert.Equal(5, creature.values.droppedBombsCount);
        battle.RunUntil(() => !creature.isFlying);
        Assert.InRange(battle.tick, 11 * TicksOfASecond - 15, 11 * TicksOfASecond + 15);
        battle.RunUntil(() => creature.isFlying);
    }

    [Fact]
    public void BombKillsUnitsInBuildingWhereItLands()
    {
        var battle = Flight(towerOwner: 0).Load();
        var house = battle.gameplay.points[0];
        // After four bombs the pelican is near x = -300, and the next second brings it over the
        // house.
        battle.RunUntil(() => CreatureOf(battle).values.droppedBombsCount == 4);
        var before = house.garrison.value;
        battle.Run(TicksOfASecond);
        // One hit leaves half of the garrison and two leave a quarter; both are within these
        // bounds.
        Assert.InRange(house.garrison.value, before * 0.2f, before * 0.55f);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 2)]
    public void MaxBombsByPassLimitsDroppedBombs(int most, int dropped)
    {
        // The pelican starts after one second, so the run covers nine seconds of flight and the
        // limit has to hold back bombs that are due. A limit of 0 really means none, while -1 lets
        // them all fall.
        var battle = Flight(towerOwner: 0, maxBombs: most).Load();
        battle.Run(10 * TicksOfASecond);
        Assert.Equal(dropped, CreatureOf(battle).values.droppedBombsCount);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, true)]
    public void OnlyTowersOfPlayersShootDownFlyBomb(int towerOwner, bool falls)
    {
        var match = Flight(towerOwner);
        match.ChangeBuildings(building => building.fireRange *= 2);
        var battle = match.Load();
        // The first flight would end after about 11 seconds, so the tower has had a whole pass to
        // shoot by now. The second run shows that a killed pelican stays at zero health, and that
        // a neutral tower never hurts it.
        battle.Run(20 * TicksOfASecond);
        Assert.Equal(falls, CreatureOf(battle).values.flyState == FlyBomb.FlyState.Killed);
        battle.Run(20 * TicksOfASecond);
        Assert.Equal(falls ? 0 : 3, CreatureOf(battle).values.health);
    }

    [Fact]
    public void TowerBulletHitsFlyBombAtItsPosition()
    {
        var match = Flight(towerOwner: 1);
        match.ChangeBuildings(building => building.fireRange *= 2);
        var battle = match.Load();
        var creature = CreatureOf(battle);
        battle.RunUntil(() => battle.currentState.lists.value.bullets.first != 0);
        var bullet = battle.currentState.bullets[battle.currentState.lists.value.bullets.first];
        battle.RunUntil(() => creature.values.health == 2);
        // GetPlace leaves out the height, so it is added to y before the comparison with the point
        // at which the bullet was aimed.
        var place = creature.GetPlace(creature.values.flyTimer) + new Vector2(0, creature.GetHeight(creature.values.flyTimer));
        Assert.InRange(Vector2.Distance(bullet.willAtPosition, place), 0, 25);
    }

    [Fact]
    public void FlyBombWithoutRallyPointsNeverFlies()
    {
        var match = Flight(towerOwner: 0);
        match.map.environment.flyBomb.rallyPoints = null;
        var battle = match.Load();
        // With rally points it would be in the air after one second, so five are enough to tell.
        battle.Run(5 * TicksOfASecond);
        Assert.False(CreatureOf(battle).isFlying);
    }
}
