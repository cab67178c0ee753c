/*
 * Checks how a BuildingCatalog finds the buildings of a race by kind and level, and how records
 * for a win mode replace the usual ones.
 */
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles;

public class BuildingCatalogTests
{
    [Fact]
    public void BuildingsAreFoundByKindAndNearestLevel()
    {
        // The levels are out of order on purpose, so the result can't depend on the position in
        // the list.
        var race = new RaceInfo { buildings = [Building(PointType.House, 3), Building(PointType.House, 1), Building(PointType.House, 2)] };
        var catalog = new BuildingCatalog([race], ModType.None, type => false);
        // Levels outside 1 to 3 lead to the nearest one: 0 gives 1 and 9 gives 3.
        Assert.Equal([1, 1, 2, 3, 3],
            new[] { 0, 1, 2, 3, 9 }.Select(level => catalog[catalog.Find(race, PointType.House, level)]!.parameters!.level));
        Assert.Equal(3, catalog.GetMaxLevel(race, PointType.House));
        // Index 0 means that the race has no building of this kind.
        Assert.Equal(0, catalog.Find(race, PointType.Cave, 1));
        Assert.Equal(0, catalog.GetMaxLevel(race, PointType.Cave));
    }

    [Fact]
    public void BuildingForModeReplacesUsualOne()
    {
        var special = Building(PointType.House, 1);
        var race = new RaceInfo
        {
            buildings = [Building(PointType.House, 1), Building(PointType.House, 2)],
            buildingsFilter = [new() { modType = ModType.Domination, buildings = [special] }],
        };
        // Only level 1 has a record for Domination. Level 2 must still be found among the usual
        // buildings.
        var catalog = new BuildingCatalog([race], ModType.Domination, type => false);
        Assert.Same(special, catalog[catalog.Find(race, PointType.House, 1)]);
        Assert.Equal(2, catalog[catalog.Find(race, PointType.House, 2)]!.parameters!.level);
    }

    private static BuildingInfo Building(PointType type, int level) => new() { parameters = new() { type = type, level = level } };
}
