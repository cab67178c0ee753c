using KX;
using SkiaSharp;
using Stage.Scene;
using Stage.Testing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace Game.Tests.Views;

/// <summary>The ground shows players why armies are slow there, take a detour or are safe from towers.</summary>
public class GroundViewTests
{
    private static readonly Vector2 position = new(-450, 120);

    /// <summary>Fords are visible by their water, and ice that makes armies faster by the landscape around it.</summary>
    [Theory]
    [InlineData(ZoneType.Slowdown, 2, true)]
    [InlineData(ZoneType.BlindZone, 1, true)]
    [InlineData(ZoneType.Slowdown, 0.6f, false)]
    [InlineData(ZoneType.Slowdown | ZoneType.Water, 2, false)]
    public void OnlySlowAndHidingZonesArePaintedOnGround(ZoneType type, float slowdown, bool isSeen)
        => Assert.Equal(isSeen, Changes(map => AddZone(map, type, slowdown)));

    /// <summary>There are shorter routes, so armies alone would never have worn this road into the ground.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void DetourRoadIsVisibleOnlyIfDrawn(bool isDrawn) => Assert.Equal(isDrawn, Changes(map => AddRoad(map, isDrawn)));

    /// <summary>Otherwise it would look as if no road led to a building there.</summary>
    [Theory]
    [InlineData(ZoneType.Slowdown)]
    [InlineData(ZoneType.BlindZone)]
    public void RoadsGoOnThroughMudAndHideouts(ZoneType type)
        => Assert.True(Changes(map => AddRoad(map, isDrawn: true), land: map => AddZone(map, type, slowdown: 2)));

    /// <summary>
    /// Regression test: each seed bends the roads differently, and with these seeds the land between some roads was as bare as the roads, a third of
    /// the picture.
    /// </summary>
    [Theory]
    [InlineData(56)]
    [InlineData(84)]
    [InlineData(187)]
    public void GrassGrowsBetweenRoadsThatMeet(int seed)
    {
        using var picture = Draw(map =>
        {
            BuildWheel(map);
            ((MapScenery)map.frontObjectSource!).seed = seed;
        }, out _);
        Assert.InRange(picture.Pixels.Count(pixel => pixel.Red > pixel.Green) / (float)picture.Pixels.Length, 0.15f, 0.28f);
    }

    /// <summary>Their crowns would hang over the water, as if they stood in it.</summary>
    [Fact]
    public void TreesKeepAwayFromAPondInTheForest()
    {
        const float radius = 120;
        var pictures = GameContent.Load();
        var (header, map) = Load(map =>
        {
            Vector2[] Ring(float radius) => [.. Enumerable.Range(0, 16).Select(i => MathF.SinCos(MathF.Tau * i / 16))
                .Select(turn => position + new Vector2(turn.Cos, turn.Sin) * radius)];
            map.zones.list.Add(new() { zoneType = ZoneType.Obstacle, points = Ring(2 * radius) });
            ((MapScenery)map.frontObjectSource!).water = [new() { points = Ring(radius) }];
        });
        var distances = new GroundView(pictures, header, map).standing.Children.OfType<Sprite>()
            .Select(plant => Vector2.Distance(plant.position, position)).ToArray();
        Assert.Contains(distances, distance => distance < 2 * radius);
        Assert.DoesNotContain(distances, distance => distance < radius + 30);
    }

    /// <summary>Six buildings around one, with roads between all neighbours.</summary>
    private static void BuildWheel(MapData map)
    {
        const int Spokes = 6;
        var rim = Enumerable.Range(0, Spokes).Select(i => MathF.SinCos(MathF.Tau * i / Spokes))
            .Select(turn => Vector2.Round(new(600 * turn.Cos, 400 * turn.Sin)));
        map.points.list = [.. rim.Prepend(Vector2.zero).Select(position => new MapPointsModule.PointInfo { position = position })];
        map.routes.list.Clear();
        for (var i = 1; i <= Spokes; i++)
        {
            Join(0, i);
            Join(i, i % Spokes + 1);
        }

        void Join(int from, int to)
        {
            var road = MapRoutesModule.CreateSplineRouteInfo(from, to, [map.points.list[from].position, map.points.list[to].position], []);
            road.isDone = true;
            map.routes.SetRawSplines(road);
        }
    }

    private static void AddZone(MapData map, ZoneType type, float slowdown) => map.zones.list.Add(new()
    {
        zoneType = type, slowdownValue = slowdown,
        points = [position + new Vector2(-90, -60), position + new Vector2(90, -60), position + new Vector2(90, 60), position + new Vector2(-90, 60)],
    });

    private static void AddRoad(MapData map, bool isDrawn)
    {
        var road = MapRoutesModule.CreateSplineRouteInfo(0, 9, [map.points.list[0].position, position, map.points.list[9].position], []);
        road.isDone = isDrawn;
        map.routes.SetRawSplines(road);
    }

    /// <summary>Whether a change of the map is visible at the place.</summary>
    /// <param name="land">Prepares the map before the change; null for the usual map.</param>
    private static bool Changes(Action<MapData> change, Action<MapData>? land = null)
    {
        var (before, after) = (Look(land ?? (_ => { })), Look(land + change));
        return Math.Abs(before.Red - after.Red) + Math.Abs(before.Green - after.Green) + Math.Abs(before.Blue - after.Blue) > 25;
    }

    private static SKColor Look(Action<MapData> change)
    {
        using var picture = Draw(change, out var camera);
        var at = camera.WorldToScreen(position);
        return picture.GetPixel((int)at.x, (int)at.y);
    }

    private static SKBitmap Draw(Action<MapData> change, out MapCamera camera)
    {
        var pictures = GameContent.Load();
        var (header, map) = Load(change);
        var driver = new Driver();
        camera = driver.stage.root.Add(new MapCamera(pictures, header, map));
        camera.Fit(driver.pixels);
        GroundView.Prepare(pictures, header, map, camera.zoom, isExact: true);
        return driver.Draw(pictures);
    }

    private static (MapHeader header, MapData map) Load(Action<MapData> change)
    {
        var header = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        var map = MatchRecords.Load(header);
        map.frontObjectSource = DataAsset.Instantiate(map.frontObjectSource!); // the painted land is cached under this object
        change(map);
        return (header, map);
    }
}
