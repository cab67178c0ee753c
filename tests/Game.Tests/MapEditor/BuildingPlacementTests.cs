using KX;
using VL2.Database.Managers;
using VL2.MapEditor;
using VL2.MapEditor.Generator;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Game.Tests.MapEditor;

public sealed class BuildingPlacementTests
{
    /// <summary>The last gap must be found from any place, otherwise the player would be told that the map is full.</summary>
    [Theory]
    [InlineData(5, 2)]
    [InlineData(5, 4)]
    public void LastFreePlaceIsFoundFromAnyPosition(int seed, int playersCount)
    {
        DatabaseManager.LoadIfNeeded();
        var buildings = new Buildings(new EditedMap(MapGenerator.Generate(seed, playersCount)));
        while (Put(new(-460, 0))) { }
        for (var x = -900; x <= 0; x += 90)
            for (var y = -540; y <= 540; y += 270)
                Assert.False(Put(new(x, y)), $"There is room near {x}, {y}");

        bool Put(Vector2 position) => buildings.Put(PointType.Tower, position) >= 0;
    }
}
