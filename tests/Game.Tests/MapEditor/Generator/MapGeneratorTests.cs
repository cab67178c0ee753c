using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor.Generator;

namespace Game.Tests.MapEditor.Generator;

public sealed class MapGeneratorTests
{
    /// <summary>It obeys the rules for maps, or else it would be refused.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(4)]
    public void EverybodyFindsTheSameOnALandThatNobodyHasSeen(int playersCount)
    {
        DatabaseManager.LoadIfNeeded();
        for (var seed = 1; seed <= 3; seed++)
        {
            var land = MapGenerator.Generate(seed, playersCount);
            var points = land.mapData!()!.points.list;
            var homes = points.Where(point => point.startOwner != null).ToArray();
            Assert.Equal(playersCount, homes.Select(home => home.startOwner).Distinct().Count());
            Assert.Single(homes.Select(GetSurroundings).Distinct());

            string GetSurroundings(VL2.Database.Map.MapPointsModule.PointInfo home) => string.Join('\n', points
                .Select(point => $"{Vector2.Distance(point.position, home.position):0} {point.startType} {point.startLevel} {point.values[0].startValue}").Order());
        }
        var first = GetPlaces(MapGenerator.Generate(1, playersCount));
        Assert.Equal(first, GetPlaces(MapGenerator.Generate(1, playersCount)));
        Assert.NotEqual(first, GetPlaces(MapGenerator.Generate(2, playersCount)));
    }

    private static IEnumerable<Vector2> GetPlaces(MapHeader land) => land.mapData!()!.points.list.Select(point => point.position);
}
