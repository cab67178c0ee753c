using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Database;

public class RaceInfoTests
{
    [Fact]
    public void BuildingsAreFoundByKindAndNearestLevel()
    {
        var race = new RaceInfo { buildings = [Building(PointType.House, 3), Building(PointType.House, 1), Building(PointType.House, 2)] };
        race.CreateCache([]);
        Assert.Equal([1, 1, 2, 3, 3], new[] { 0, 1, 2, 3, 9 }.Select(level => race.GetBuildingInfo(PointType.House, level)!.parameters!.level));
        Assert.Equal(3, race.GetMaxBuildingLevel(PointType.House));
        Assert.Null(race.GetBuildingInfo(PointType.Cave, 1));
        Assert.Equal(0, race.GetMaxBuildingLevel(PointType.Cave));
    }

    [Fact]
    public void AnAdditionalBuildingTakesThePlaceOfTheUsualOne()
    {
        var special = Building(PointType.House, 1);
        var race = new RaceInfo { buildings = [Building(PointType.House, 1), Building(PointType.House, 2)] };
        race.CreateCache([special]);
        Assert.Same(special, race.GetBuildingInfo(PointType.House, 1));
        Assert.Equal(2, race.GetBuildingInfo(PointType.House, 2)!.parameters!.level);
    }

    [Fact]
    public void ABattleAddsBuildingsForItsModeAndItsMap()
    {
        BuildingInfo forMode = Building(PointType.Domination, 1), forMap = Building(PointType.Cave, 1);
        var race = new RaceInfo
        {
            buildingsFilter =
            [
                new() { modType = ModType.Domination, buildings = [forMode] },
                new() { buildingType = PointType.Cave, buildings = [forMap] },
                new() { buildings = [Building(PointType.House, 1)] },
            ],
        };
        Assert.Equal([forMode], race.GetAdditionalBuildings(ModType.Domination, type => false));
        Assert.Equal([forMap], race.GetAdditionalBuildings(ModType.Conquest, type => type == PointType.Cave));
    }

    private static BuildingInfo Building(PointType type, int level) => new() { parameters = new() { type = type, level = level } };
}
