using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor;
using VL2.MapEditor.Generator;
using VL2.Views.Ground;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Game.Tests.MapEditor;

public sealed class BuildingsTests
{
    /// <summary>While a slider is dragged, it also passes 1 and 0. This must not change the ratio between the difficulties.</summary>
    [Fact]
    public void DraggingTheSliderBackRestoresTheGarrisonOfEachDifficulty()
    {
        DatabaseManager.LoadIfNeeded();
        var edited = new EditedMap(DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!);
        var buildings = new Buildings(edited);
        var village = buildings.Put(PointType.House, new(-600, -390));
        foreach (var count in new[] { 2, 1, 0, 3 }) buildings.SetSoldiers(village, count);
        buildings.SetSoldiers(village, 4);
        Assert.Equal([4, 6, 9, 10], Read());
        buildings.Change(village, point => point.values[3].startValue = 20);
        buildings.SetSoldiers(village, 8);
        Assert.Equal([8, 12, 18, 40], Read());

        int[] Read() => [.. edited.state.map.points.list[village].values.Select(value => value.startValue)];
    }

    /// <summary>With four sides, such a building has only one copy, which belongs to two of the others.</summary>
    [Fact]
    public void BuildingOnSymmetryAxisHasOnlyOneCopy()
    {
        DatabaseManager.LoadIfNeeded();
        var edited = new EditedMap(MapGenerator.Generate(5, 4));
        var buildings = new Buildings(edited) { symmetry = Symmetry.all[0] };
        Vector2[] before = Read();
        var tower = buildings.Put(PointType.Tower, new(-460, 0));
        Assert.Equal((0, before.Length + 2), (Read()[tower].y, Read().Length));
        buildings.Remove(tower);
        Assert.Equal(before, Read());

        Vector2[] Read() => [.. edited.state.map.pointsOnMap.Select(point => point.position)];
    }

    [Fact]
    public void MovingBuildingOntoSymmetryAxisMergesCopies()
    {
        DatabaseManager.LoadIfNeeded();
        var edited = new EditedMap(MapGenerator.Generate(1, 3));
        var buildings = new Buildings(edited) { symmetry = Symmetry.all[0] };
        var before = edited.state.map.pointsOnMap.Count;
        var tower = buildings.Put(PointType.Tower, new(-820, 230));
        Assert.Equal(before + 4, edited.state.map.pointsOnMap.Count);
        buildings.Move(tower, new(-900, 0));
        Assert.Equal((0, before + 2), (edited.state.map.points.list[tower].position.y, edited.state.map.pointsOnMap.Count));
    }

    /// <summary>Lanterns that the map's author has placed stay where they are.</summary>
    [Fact]
    public void LanternMovesWithItsBuilding()
    {
        DatabaseManager.LoadIfNeeded();
        var edited = new EditedMap(Enumerable.Range(1, 100).Select(seed => MapGenerator.Generate(seed, 2))
            .First(land => Find(land.mapData!()!).Length > 2));
        edited.Change((_, map) => Land(map).things = [.. Land(map).things, new() { picture = "nature/lantern", at = new(7, 7), scale = 1 }]);
        var buildings = new Buildings(edited) { symmetry = Symmetry.none };
        var before = Find(edited.state.map);
        var building = edited.state.map.pointsOnMap.FindIndex(point => Vector2.Distance(point.position, before[0]) < 100);
        var home = GetPlace();
        buildings.Move(building, home + new Vector2(60, 0));
        Assert.NotEqual(home, GetPlace());
        Assert.Equal([before[0] + GetPlace() - home, .. before[1..]], Find(edited.state.map));
        buildings.Remove(building);
        Assert.Equal(before[1..], Find(edited.state.map));

        Vector2 GetPlace() => edited.state.map.points.list[building].position;

        static Vector2[] Find(MapData map) => [.. from thing in Land(map).things where thing.picture == "nature/lantern" select thing.at];

        static MapScenery Land(MapData map) => (MapScenery)map.frontObjectSource!;
    }
}
