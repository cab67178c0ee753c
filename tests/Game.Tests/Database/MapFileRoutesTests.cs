/*
 * Checks that MapFileRoutes.SetRoutes replaces the routes in a map's text, leaves the rest as it
 * was, and writes text that the record loader can read.
 */
using KX;
using VL2.Database;
using VL2.Database.Map;

namespace Game.Tests.Database;

public class MapFileRoutesTests
{
    /// <summary>
    /// CreateRoutes gives the first point as (1.2, -1.8), and it is written rounded to [1, -2].
    /// </summary>
    private const string Route = """{ "pointFromId": 0, "pointToId": 1, "points": [[1, -2], [30, 40]] }""";

    /// <summary>
    /// The word "routes" also stands in a comment or outside "mapData" here, and those places must
    /// stay untouched.
    /// </summary>
    [Theory]
    [InlineData("""{ "mapData": { "points": {} /* ö */, "routes": OLD, /* end */ }, "routes": 1 } // more""")]
    [InlineData("""{ "class": "MapHeader", /* "routes" */ "mapData": { "routes": OLD } }""")]
    public void SetRoutesKeepsRestOfTheFile(string text)
    {
        var written = MapFileRoutes.SetRoutes(text.Replace("OLD", """{ "list": [{ "points": [] }] }"""), CreateRoutes());
        Assert.Equal(text.Replace("OLD", $"{{ \"list\": [\n      {Route}\n    ] }}"), written);
        // Setting the same routes again must change nothing.
        Assert.Equal(written, MapFileRoutes.SetRoutes(written, CreateRoutes()));
    }

    [Fact]
    public void WrittenRoutesCanBeRead()
    {
        // There are no routes in this text yet, so SetRoutes has to add them.
        var text = """{ "class": "MapHeader", "id": 1, "mapData": { "points": { "list": [] }, /* end */ } }""";
        using var folder = new RecordFolder(("map", MapFileRoutes.SetRoutes(text, CreateRoutes())));
        var loader = folder.Load();
        var route = ((MapHeader)loader.Find("map")!).mapData!()!.routes.list.Single();
        Assert.Empty(loader.Errors);
        Assert.Equal((0, 1), (route.pointFromId, route.pointToId));
        Assert.Equal([new(1, -2), new(30, 40)], route.points.Select(point => point.position));
    }

    private static MapRoutesModule CreateRoutes()
        => new() { list = [MapRoutesModule.CreateSplineRouteInfo(0, 1, [new Vector2(1.2f, -1.8f), new Vector2(30, 40)], [])] };
}
