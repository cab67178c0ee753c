/*
 * Checks buildings in loaded battles: their start values, owners, garrisons, caves, graveyards,
 * objectives and the search by position. Each test describes a match with TestMatch, where Add
 * takes the position, owner, units and optionally type and level. Changes to the map or parameters
 * come before Load, which creates the points from them. Then a test acts on the points directly or
 * runs the battle for some ticks, about 30 of which make a second. Points are addressed in the
 * order in which they were added.
 */
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using AllowType = VL2.Gameplay.Modules.Gameplay.PointInfo.AllowType;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles;

public class BuildingsTests
{
    [Fact]
    public void BuildingsStartAsTheMapSays()
    {
        var match = new TestMatch().Add(0, 0, 1, 12).Add(300, 0, 0, 7, PointType.Tower, 2).Add(600, 0, 2, 5, PointType.Smithy);
        var points = match.Load().gameplay.points;
        // Add counts owners from 1 with 0 for neutral, while owner.index starts at 0 and puts the
        // neutral player after the others. So neutral is 2 in a match of two.
        Assert.Equal([(0, PointType.House, 1, 12), (2, PointType.Tower, 2, 7), (1, PointType.Smithy, 1, 5)],
            points.Select(point => (point.owner.index, point.type, point.parameters.level, (int)point.garrison.value)));
        // A neutral building holds no more than its starting units, here 7.
        Assert.Equal([50, 7, 50], points.Select(point => point.garrison.maxValue));
        // Only the smithy's owner, the second player, has a weapon level.
        Assert.Equal([0, 0, 1], points.Select(point => point.garrison.values.weapon));
    }

    [Theory]
    [InlineData(ModType.Conquest, PointType.House, 1)]
    [InlineData(ModType.Domination, PointType.Domination, 2)]
    [InlineData(ModType.KingOfTheHill, PointType.KingOfTheHill, 3)]
    public void WinModeDeterminesTypeOfObjectiveBuilding(ModType winMode, PointType type, int units)
    {
        var match = new TestMatch { winMode = winMode }.Add(0, 0, 0, 0).Add(300, 0, 1, 5).Add(600, 0, 2, 5);
        var record = match.map.points.list[0];
        record.isDominationPoint = winMode == ModType.Domination;
        // In the Conquest case this marks the building as a hill, yet it must remain a house,
        // because the mark counts only in its own mode.
        record.isKingOfTheHillPoint = !record.isDominationPoint;
        // The three values differ, so the number of units shows which of them was used.
        record.values = [new() { startValue = 1, startDominationValue = 2, startKingOfTheHillValue = 3 }];
        var battle = match.Load();
        var point = battle.gameplay.points[0];
        Assert.Equal((type, units), (point.type, point.garrison.value));
        // An owner's race usually determines the building, but an objective has to keep its type.
        point.SetOwner(battle.players.players[0]);
        Assert.Equal(type, point.type);
    }

    [Fact]
    public void CapturedBuildingBecomesThatOfNewOwnersRaceIfAny()
    {
        // The neutral race has only a house of level 1. The house of level 2 therefore becomes
        // this hut, while the tower finds no counterpart and keeps its record.
        var hut = new BuildingInfo { parameters = new() { type = PointType.House, level = 1, maxValue = 10 } };
        var match = new TestMatch { neutralRace = new() { buildings = [hut] } };
        var battle = match.Add(0, 0, 1, 5, level: 2).Add(300, 0, 1, 5, PointType.Tower, 2).Load();
        var (house, tower) = (battle.gameplay.points[0], battle.gameplay.points[1]);
        var towerInfo = tower.buildingInfo;
        foreach (var point in battle.gameplay.points) point.SetOwner(battle.players.neutral);
        Assert.Same(hut, house.buildingInfo);
        Assert.Same(towerInfo, tower.buildingInfo);
        Assert.Equal((PointType.House, 1, 0), (house.type, house.level, house.baseModule.values.oldOwner));
    }

    [Theory]
    [InlineData(3.7f, 0, 1)]
    [InlineData(3.7f, 2, 2)]
    [InlineData(3.7f, 5, 3)]
    [InlineData(0.5f, 0, 0)]
    [InlineData(0.5f, 5, 0)]
    public void SentUnitsAreLimitedByGarrison(float inside, int count, int expected)
    {
        var points = new TestMatch().Add(0, 0, 1, 5).Add(300, 0, 2, 5).Load().gameplay.points;
        points[0].garrison.value = inside;
        // Only whole units can leave: 3.7 allows three, so 5 is cut to 3. A count of 0 is raised
        // to 1. With 0.5 inside, Go returns null, which counts as 0 here.
        Assert.Equal(expected, points[0].garrison.Go(points[1], count)?.values.needCount ?? 0);
    }

    [Fact]
    public void GarrisonRefusesForbiddenMoves()
    {
        var match = new TestMatch().Add(0, 0, 1, 5, PointType.Cave).Add(300, 0, 1, 5, PointType.Cave)
            .Add(0, 300, 0, 5, PointType.Graveyard).Add(300, 300, 2, 5);
        match.map.points.list[0].caveGroup = match.map.points.list[1].caveGroup = 7;
        var points = match.Load().gameplay.points;
        // Caves of one group share their units, so there is nothing to move between them.
        Assert.Null(points[0].garrison.Go(points[1], 1));
        Assert.Null(points[0].garrison.Go(points[2], 1));
        points[3].DisableAllowFlags(AllowType.MoveUnitsIn);
        Assert.Null(points[0].garrison.Go(points[3], 1));
        // The flag forbids only moving in, so the same building can still send units out.
        Assert.NotNull(points[3].garrison.Go(points[0], 1));
        points[3].EnableAllowFlags(AllowType.MoveUnitsIn);
        points[0].DisableAllowFlags(AllowType.MoveUnitsOut);
        Assert.Null(points[0].garrison.Go(points[3], 1));
        // The flag belongs to one building. The other cave of the group may still send the shared
        // units.
        Assert.NotNull(points[1].garrison.Go(points[3], 1));
    }

    [Fact]
    public void JoinedCavesShareTheirUnits()
    {
        var match = new TestMatch().Add(0, 0, 1, 5, PointType.Cave).Add(300, 0, 2, 6, PointType.Cave).Add(600, 0, 1, 5, PointType.Cave);
        match.map.points.list[0].caveGroup = match.map.points.list[2].caveGroup = 7;
        match.map.points.list[1].caveGroup = 3;
        var points = match.Load().gameplay.points;
        // The group of the first and third cave starts with 5 units, not 10. Adding 4 and killing
        // 3 through different caves leaves 5 + 4 - 3 = 6 in both. The second cave just keeps its
        // own 6.
        points[0].garrison.Add(4);
        Assert.Equal(3, points[2].garrison.KillUnits(3, PlayerStatistic.Key.UnitsDeadBySkills));
        Assert.Equal([6, 6, 6], points.Select(point => point.garrison.value));
        Assert.Equal((1, 3), (points[1].cave!.index, points[1].cave!.groupId));
    }

    [Fact]
    public void AFrozenBuildingMakesNoUnits()
    {
        var battle = new TestMatch().Add(0, 0, 1, 5).Add(300, 0, 2, 5).Load();
        var point = battle.gameplay.points[0];
        // The freezes last two seconds and one second. After 59 ticks the shorter one has ended,
        // but the count of 1 keeps the building frozen. Ten ticks later both are over and units
        // are made again.
        point.shutdown.FreezeByModificator(2);
        point.shutdown.FreezeByModificator(1);
        battle.Run(59);
        Assert.Equal((true, 1, 5), (point.shutdown.values.frozen, point.shutdown.values.disabledByModCount, point.garrison.value));
        battle.Run(10);
        Assert.Equal((false, 0), (point.shutdown.values.frozen, point.shutdown.values.disabledByModCount));
        Assert.True(point.garrison.value > 5);
    }

    [Fact]
    public void FullGraveyardSendsOutGroups()
    {
        var match = new TestMatch().Add(0, 0, 0, 8, PointType.Graveyard).Add(300, 0, 1, 5).Add(300, 300, 2, 7).Add(0, 300, 2, 0);
        // Without production the numbers below depend only on souls and groups.
        match.ChangeBuildings(building => building.increaseTime = 0);
        match.map.environment.graveyard.networkGame = new() { graveyardLimit = 10, awaitDuration = 1 };
        var battle = match.Load();
        var graveyard = battle.gameplay.graveyard!;
        for (var count = 8; count < 10; count++)
        {
            Assert.True(graveyard.graveyardModule.OnSoulCame());
            // OnSoulCame only tells whether there is room, so the test adds the unit itself. Two
            // souls raise 8 to the limit of 10, and the third is refused.
            graveyard.garrison.value++;
        }
        Assert.False(graveyard.graveyardModule.OnSoulCame());

        // A little more than the one second of waiting. Six of the ten units leave, five to
        // building 1 and one to building 3, so four stay.
        battle.Run(32);
        Assert.Equal(4, graveyard.garrison.value);
        List<(int, int)> groups = [];
        foreach (var group in battle.units.groups) groups.Add((group.toPoint.index, group.values.needCount));
        Assert.Equal([(1, 5), (3, 1)], groups);
        Assert.Equal(0, graveyard.graveyardModule.values.readyTimer);
    }

    [Fact]
    public void HoldingHillLowersScoreOfWholeTeam()
    {
        var match = new TestMatch { winMode = ModType.KingOfTheHill, mode = Mode.COOP, playersCount = 4 }.Add(0, 0, 1, 5).Add(300, 0, 2, 5);
        match.parameters.common.kingOfTheHillScoreVelocity = 10;
        var battle = match.Mark(hill: 0).Load();
        // 15 is more than one second takes but less than two do. At 10 a second, 31 ticks lower it
        // to 4.8 for players 0 and 2, who are a team.
        foreach (var player in battle.players.players) player.kingOfTheHillScore = 15;
        battle.Run(31);
        Assert.Equal([4.8f, 15, 4.8f, 15], battle.players.players.Select(player => MathF.Round(player.kingOfTheHillScore, 1)));
        battle.Run(31);
        // The next 31 ticks would take more than the remaining 4.8, so the score has to stop at 0.
        Assert.Equal(0, battle.players.players[2].kingOfTheHillScore);
    }

    [Fact]
    public void OutmapUnitsStartInOutmapPoints()
    {
        var match = new TestMatch().Add(0, 0, 1, 5).Add(300, 0, 2, 5).Add(600, 0, 0, 5);
        // Buildings from index 2 on become outmap points. They are missing from gameplay.points,
        // but GetPointInfo still finds them by their index.
        match.map.environment.outmapUnits.defaultItem = new() { sourcePointsIndexFrom = 2 };
        var gameplay = match.Load().gameplay;
        Assert.Equal([0, 1], gameplay.points.Select(point => point.index));
        Assert.Same(gameplay.outmapPoints.Single(), gameplay.GetPointInfo(2));
        Assert.Null(gameplay.GetPointInfo(3));
        Assert.Null(gameplay.GetPointInfo(-1));
        // All 40 units are granted although the point was added with 5, so its garrison doesn't
        // limit them.
        Assert.Equal(40, gameplay.outmapPoints[0].garrison.Allocate(40, true));
    }

    [Fact]
    public void NearestBuildingIsFoundByPosition()
    {
        var gameplay = new TestMatch().Add(-300, 0, 1, 5).Add(300, 0, 2, 5).Add(0, 400, 0, 3).Load().gameplay;
        // A distance of -1 sets no limit. Both houses are 300 away, and the one with the lower
        // index is chosen.
        Assert.Equal(0, gameplay.GetNearestPoint(default, -1)?.index);
        // The neutral building is exactly 400 away, so the limit itself is still within reach.
        Assert.Equal(2, gameplay.GetNearestPoint(default, 400, point => point.owner.info.isNeutral)?.index);
        Assert.Null(gameplay.GetNearestPoint(default, 299));
        // The two houses are 600 apart, while each is only 500 from the neutral building.
        Assert.Equal(600, gameplay.GetMaxDistanceBetweenPoints());
    }
}
