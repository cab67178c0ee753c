/*
 * Generates maps from fixed seeds and checks them for fairness, repeatability, clear roads and
 * fitting names. Each test loads the database first and then reads the generated header, whose
 * mapData call yields the points, routes and scenery. Fairness is judged by comparing what each
 * home has around it, and at what distance. Roads are treated as chains of straight segments,
 * measured with GetDistance.
 */
using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor.Generator;
using VL2.Views.Ground;

namespace Game.Tests.MapEditor.Generator;

public sealed class MapGeneratorTests
{
    /// <summary>A random map that breaks the rules for maps would be refused.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void GeneratedMapsAreFairAndReproducible(int playersCount)
    {
        DatabaseManager.LoadIfNeeded();
        for (var seed = 1; seed <= 3; seed++)
        {
            var map = MapGenerator.Generate(seed, playersCount);
            var points = map.mapData!()!.points.list;
            var homes = points.Where(point => point.startOwner != null).ToArray();
            Assert.Equal(playersCount, homes.Select(home => home.startOwner).Distinct().Count());
            // Describes the map as seen from each home: every point's type, level and first value
            // with its distance, sorted by description and then by distance. The sorting lets
            // homes be compared entry by entry, wherever their points lie on the map.
            var surroundings = homes.Select(home => points.Select(point => (
                what: $"{point.startType} {point.startLevel} {point.values[0].startValue}",
                away: Vector2.Distance(point.position, home.position))).Order().ToArray()).ToArray();
            // The first home is the yardstick: with 3 homes, the second and third are each paired
            // with it.
            foreach (var (one, other) in surroundings.Skip(1).SelectMany(other => surroundings[0].Zip(other)))
            {
                Assert.Equal(one.what, other.what);
                Assert.Equal(one.away, other.away, 3f); // positions are rounded to whole numbers
            }
        }
        // Places are compared in list order, so the same seed must also yield its points in the
        // same sequence.
        var first = GetPlaces(MapGenerator.Generate(1, playersCount));
        Assert.Equal(first, GetPlaces(MapGenerator.Generate(1, playersCount)));
        Assert.NotEqual(first, GetPlaces(MapGenerator.Generate(2, playersCount)));
    }

    [Fact]
    public void GeneratedSceneryDoesntBlockRoads()
    {
        DatabaseManager.LoadIfNeeded();
        foreach (var seed in Enumerable.Range(1, 3))
        {
            var map = MapGenerator.Generate(seed, 2).mapData!()!;
            var things = ((MapScenery)map.frontObjectSource!).things;
            Assert.NotEmpty(things);
            // Pairing each route's points with the same list shifted by one gives its segments: A,
            // B, C becomes A-B and B-C.
            var ways = map.routes.list.SelectMany(route => route.points.Zip(route.points.Skip(1))).ToArray();
            // Scenery within 90 of a point is left out; the rest must be more than 35 from every
            // segment.
            foreach (var thing in things.Where(thing => map.points.list.TrueForAll(point => Vector2.Distance(point.position, thing.at) > 90)))
                Assert.All(ways, way => Assert.True(GetDistance(thing.at, way.First.position, way.Second.position) > 35));
        }
    }

    /// <summary>Some countries have maize or hedges instead of trees.</summary>
    [Fact]
    public void GeneratedMapIsNamedAfterWoodOnlyIfItHasTrees()
    {
        DatabaseManager.LoadIfNeeded();
        PictureId[] others = ["nature/corn", "nature/hedge", "nature/cactus"];
        // The check applies only to seeds that yield one of the two wooded names, hence as many as
        // 20.
        foreach (var map in Enumerable.Range(1, 20).Select(seed => MapGenerator.Generate(seed, 2)))
            if (map.description.key is "Land|Forest" or "Land|Hills")
                Assert.Empty(((MapScenery)map.mapData!()!.frontObjectSource!).style.trees.Intersect(others));
    }

    private static float GetDistance(Vector2 position, Vector2 from, Vector2 to)
    {
        var delta = to - from;
        // Clamping keeps the nearest place on the segment itself. From (0, 0) to (10, 0), position
        // (14, 3) gives 140 / 100 = 1.4, clamped to 1, so the distance is 5 to the end rather than
        // 3 to the endless line.
        return Vector2.Distance(position, from + delta * float.Clamp(Vector2.Dot(position - from, delta) / delta.sqrMagnitude, 0, 1));
    }

    private static IEnumerable<Vector2> GetPlaces(MapHeader map) => map.mapData!()!.points.list.Select(point => point.position);
}
