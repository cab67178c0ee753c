using KX;
using SkiaSharp;
using Stage.Testing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace Game.Tests.Views;

/// <summary>Players see on the ground why armies are slow there, walk a bow or are safe from towers.</summary>
public class GroundViewTests
{
    private static readonly Vector2 place = new(-450, 120);

    /// <summary>Fords are seen by their water, and ice that makes armies faster by the country around it.</summary>
    [Theory]
    [InlineData(ZoneType.Slowdown, 2, true)]
    [InlineData(ZoneType.BlindZone, 1, true)]
    [InlineData(ZoneType.Slowdown, 0.6f, false)]
    [InlineData(ZoneType.Slowdown | ZoneType.Water, 2, false)]
    public void GroundShowsWhatItDoesToArmies(ZoneType type, float slowdown, bool isSeen)
        => Assert.Equal(isSeen, Changes(map => AddZone(map, type, slowdown)));

    /// <summary>There are shorter ways, so armies alone would never wear it into the ground.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARoadIsSeenIfSomebodyHasDrawnIt(bool isDrawn) => Assert.Equal(isDrawn, Changes(map => AddRoad(map, isDrawn)));

    /// <summary>Else it would look as if nothing led to a building there.</summary>
    [Theory]
    [InlineData(ZoneType.Slowdown)]
    [InlineData(ZoneType.BlindZone)]
    public void RoadsGoOnThroughMudAndHideouts(ZoneType type)
        => Assert.True(Changes(map => AddRoad(map, isDrawn: true), land: map => AddZone(map, type, slowdown: 2)));

    private static void AddZone(MapData map, ZoneType type, float slowdown) => map.zones.list.Add(new()
    {
        zoneType = type, slowdownValue = slowdown,
        points = [place + new Vector2(-90, -60), place + new Vector2(90, -60), place + new Vector2(90, 60), place + new Vector2(-90, 60)],
    });

    private static void AddRoad(MapData map, bool isDrawn)
    {
        var road = MapRoutesModule.CreateSplineRouteInfo(0, 9, [map.points.list[0].position, place, map.points.list[9].position], []);
        road.isDone = isDrawn;
        map.routes.SetRawSplines(road);
    }

    /// <summary>Whether a change of a map is seen at the place.</summary>
    /// <param name="land">Makes the land on which that happens; without it, it is the usual one.</param>
    private static bool Changes(Action<MapData> change, Action<MapData>? land = null)
    {
        var (before, after) = (Look(land ?? (_ => { })), Look(land + change));
        return Math.Abs(before.Red - after.Red) + Math.Abs(before.Green - after.Green) + Math.Abs(before.Blue - after.Blue) > 25;
    }

    private static SKColor Look(Action<MapData> change)
    {
        var pictures = GameContent.Load();
        var header = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        var map = MatchRecords.Load(header);
        map.frontObjectSource = DataAsset.Instantiate(map.frontObjectSource!); // by it the painted land is known to all who show this map
        change(map);
        var driver = new Driver();
        var camera = driver.stage.root.Add(new MapCamera(pictures, header, map));
        camera.Fit(driver.pixels);
        GroundView.Prepare(pictures, header, map, camera.zoom, isExact: true);
        using var picture = driver.Draw(pictures);
        var at = camera.WorldToScreen(place);
        return picture.GetPixel((int)at.x, (int)at.y);
    }
}
