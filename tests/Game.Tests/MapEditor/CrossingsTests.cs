using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Map;
using VL2.MapEditor;
using VL2.Views.Ground;

namespace Game.Tests.MapEditor;

/// <summary>Rivers and lakes that players draw, and how roads cross them.</summary>
public sealed class CrossingsTests : IDisposable
{
    private readonly OpenEditor open = new();

    private static MapState state => OpenEditor.screen.edited.state;

    private static MapScenery land => state.scenery;

    public void Dispose() => open.Dispose();

    /// <summary>Fords and bridges are straight, so a road that bends in a lake has to become straight there.</summary>
    [Fact]
    public void RoadThatBendsInALakeGetsABridge()
    {
        DrawLake(new(-450, 0), width: 600, height: 460);
        DrawRoad(1, 2, new(-600, 0), new(-350, -50));
        Assert.Null(MapProblem.Find(state));
        Assert.Equal(2, land.bridges.Length); // one on the other side
    }

    /// <summary>Two bridges that cross each other would look broken.</summary>
    [Fact]
    public void RoadThroughALakeReplacesABridgeThatItWouldCross()
    {
        Clear("Diagonally");
        open.driver.Click("Village");
        open.Press(new(-540, 0));
        DrawLake(Vector2.zero, width: 700, height: 420);
        var before = Assert.Single(land.bridges);
        DrawRoad(2, 3, new(-300, 0), new(300, 0));
        Assert.NotEqual(before.points, Assert.Single(land.bridges).points);
        Assert.Null(MapProblem.Find(state));
    }

    /// <summary>Of two bridges in the same place, players could only remove one at a time.</summary>
    [Fact]
    public void RoadThroughTwoLakesGetsOneBridgeOverEach()
    {
        Clear("Diagonally");
        open.driver.Click("Village");
        open.Press(new(-540, 0));
        DrawLake(new(-230, 0), width: 340, height: 240);
        DrawRoad(2, 3);
        Assert.Equal(2, land.bridges.Length);
    }

    /// <summary>All roads of this map are drawn, so that the editor has to complete it again after loading.</summary>
    [Fact]
    public void RoadThatBendsInALakeStaysWhenAMapIsOnlyOpened()
    {
        var old = state.Change((_, map) =>
        {
            map.points.list.RemoveAll(point => point.startOwner == null);
            map.zones.list.Clear();
            map.routes.Setup(map.points.list);
            var road = map.routes.list.Single();
            road.SetWayPoints([road.points[0].position, new(-180, 100), new(0, -100), new(180, 100), road.points[^1].position]);
            road.isDone = true;
            var scenery = (MapScenery)map.frontObjectSource!;
            (scenery.water, scenery.fords) = ([new() { points = [new(-300, 0), new(0, 200), new(300, 0), new(0, -200)] }], []);
        });
        WindowSystem.Show<EditorHUDScreen>(screen => screen.OnParametersPass(GameContent.Load(), old.header));
        var edited = ((EditorHUDScreen)WindowSystem.Current!).edited;
        open.driver.WaitUntil(() => edited.state.map.zones.list.Count > 0);
        Assert.Equal(FindRoad(old), FindRoad(edited.state));
        Assert.Empty(edited.state.scenery.bridges);

        static IEnumerable<Vector2> FindRoad(MapState state) => state.map.routes.list.Single().points.Select(point => point.position);
    }

    /// <summary>Armies would wade beside the land.</summary>
    [Fact]
    public void RoadAlongTheShoreStaysOnLand()
    {
        var fords = land.fords.Length;
        DrawLake(new(-450, 0), width: 600, height: 460);
        DrawRoad(1, 2, new(-700, 0), new(-650, -100));
        Assert.Null(MapProblem.Find(state));
        Assert.Equal((fords, 0), (land.fords.Length, land.bridges.Length));
    }

    [Theory]
    [InlineData("Diagonally", 1200, 660)]
    [InlineData("Diagonally", 1350, 890)]
    [InlineData("Left and right", 1800, 600)]
    public void LongLakeGetsOneBridge(string sides, float width, float height)
    {
        Clear(sides);
        DrawLake(Vector2.zero, width, height);
        Assert.Single(land.bridges);
        Assert.Empty(land.fords);
        Assert.Single(state.map.routes.list, road => road.Joins(0, 1));
    }

    /// <summary>Without any road, armies would walk over the water.</summary>
    [Fact]
    public void HugeLakeCanBePassed()
    {
        Clear("Diagonally");
        DrawLake(Vector2.zero, width: 2200, height: 1200);
        Assert.True(state.hasRoads);
    }

    [Theory]
    [InlineData("Diagonally", -140, -700)]
    [InlineData("Diagonally", -60, -500)]
    [InlineData("Left and right", -140, -700)]
    [InlineData("On all four sides", -140, -700)]
    public void RiverNearTheMiddleMergesWithItsCopies(string sides, float x, float end)
    {
        Clear(sides);
        Draw("Water", [new(x, 720), new(x, end)]);
        var river = Assert.Single(land.water);
        Assert.All(river.points, position => Assert.InRange(position.x, -1, 1));
        Assert.Equal((1080, -1080), (river.points[0].y, river.points[^1].y));
    }

    /// <summary>It continues as its copy from the other edge.</summary>
    [Fact]
    public void RiverToTheMiddleStillComesFromTheEdge()
    {
        Clear("Diagonally");
        Draw("Water", [new(0, 720), new(0, -100)]);
        Assert.Equal([1080, -1080], land.water.Select(river => river.points[0].y));
    }

    /// <summary>The other side has no lake there, so the obstacles can't be copied from one side to the other.</summary>
    [Theory]
    [InlineData(150)]
    [InlineData(-150)]
    public void ObstaclesFollowTheWaterAfterAChangeOfSymmetry(float y)
    {
        var lake = new Vector2(-450, y);
        ChooseSides("No");
        DrawLake(lake, width: 260, height: 180);
        ChooseSides("Diagonally");
        DrawLake(new(-720, -150), width: 260, height: 180);
        Assert.Equal((true, false), (IsBarred(lake), IsBarred(lake * -1)));
    }

    /// <summary>The areas of these lakes have common edges or exact copies, which make it hard to compare and divide them.</summary>
    [Theory]
    [InlineData("Diagonally", -550, 0, 300, 500)]
    [InlineData("Left and right", -400, 50, 800, 500)]
    [InlineData("Three, in a circle", 0, -350, 400, 240)]
    [InlineData("Three, in a circle", -100, 350, 200, 120)]
    [InlineData("Three, in a circle", -700, 400, 500, 300)]
    public void LakesAreObstaclesOnAllSides(string sides, float x, float y, float width, float height)
    {
        Clear(sides);
        DrawLake(new(x, y), width, height);
        Assert.False(state.hasSaveFailed);
        Assert.All(land.water, lake => Assert.True(IsBarred(lake.points.Aggregate((sum, corner) => sum + corner) / lake.points.Length)));
    }

    [Fact]
    public void WoodsSideBySideAreObstacles()
    {
        Clear("No");
        Vector2[] edge = [new(-700, -350), new(700, 50)];
        Draw("Wood", edge);
        Draw("Wood", edge.Select(position => position + new Vector2(0, 203)));
        Assert.Equal((true, true), (IsBarred(new(-350, -250)), IsBarred(new(-100, 25))));
    }

    private static bool IsBarred(Vector2 place)
        => state.map.zones.list.Exists(zone => zone.zoneType.HasFlag(ZoneType.Obstacle) && zone.IsPointInside(place));

    private void Clear(string sides)
    {
        OpenEditor.screen.ShowWholeMap();
        open.driver.Settle();
        open.driver.Click("Clear the map");
        open.driver.Settle();
        ChooseSides(sides);
    }

    private void ChooseSides(string name)
    {
        OpenEditor.screen.ShowWholeMap();
        open.driver.Settle();
        var sides = WindowSystem.Current!.FindAllInChildren<VariantsComponent>().Last();
        while (sides.text.text != name) sides.MoveLeft();
        open.driver.Click("Done");
        open.driver.Settle();
    }

    private void DrawLake(Vector2 middle, float width, float height) => Draw("Water", Enumerable.Range(0, 25).Select(i =>
    {
        var (sine, cosine) = MathF.SinCos(i * MathF.PI / 12);
        return middle + new Vector2(cosine * width, sine * height) / 2;
    }));

    private void DrawRoad(int from, int to, params Vector2[] bends)
    {
        open.driver.Click("icon/arrow");
        Draw("Road", [state.map.points.list[from].position, .. bends, state.map.points.list[to].position]);
    }

    private void Draw(string what, IEnumerable<Vector2> stroke)
    {
        open.driver.Click(what);
        open.Draw(stroke);
        open.Press(Vector2.zero, button: 1); // puts the tool away
        open.driver.WaitUntil(() => state.hasRoads);
    }
}
