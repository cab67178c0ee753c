using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Database;

public class RaceInfoTests
{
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
        Assert.Equal([forMode], race.GetBuildings(ModType.Domination, type => false));
        Assert.Equal([forMap], race.GetBuildings(ModType.Conquest, type => type == PointType.Cave));
    }

    private static BuildingInfo Building(PointType type, int level) => new() { parameters = new() { type = type, level = level } };
}
