using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Game.Tests.MapEditor;

public sealed class BuildingsTests
{
    /// <summary>On its way a slider also passes 1 and 0.</summary>
    [Fact]
    public void AsManySoldiersAsBeforeAreAsManyAtEachDifficulty()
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
}
