using KX;
using VL2;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Routes;
using VL2.Views.Ground;

namespace Game.Tests.Views;

public class BroadBridgeTests
{
    private const float Step = 10;

    /// <summary>
    /// The space of one soldier beside a bridge. Soldiers farther away are on a different route, and may get their feet wet at a shore.
    /// </summary>
    private const float Near = 30;

    /// <summary>Checks all lanes of all routes on all maps, for the widest rows of soldiers.</summary>
    [Fact]
    public void NoLaneOfSoldiersLeavesABridge()
    {
        GameContent.Load();
        Assert.Empty(DatabaseManager.GetFiltered<MapHeader>().SelectMany(header => FindWet(header).Take(1).Select(position => $"{header.name}: {position}")));
    }

    private static IEnumerable<Vector2> FindWet(MapHeader header)
    {
        var map = header.mapData!()!;
        var seen = GroundView.GetScenery(map);
        if (seen.bridges.Length == 0) return [];
        var deep = new DeepWaterMask(new() // nobody walks on mist or thin ice either
        {
            style = new(), water = [.. seen.water, .. seen.chasms], isles = seen.isles, fords = seen.fords, bridges = seen.bridges,
        });
        return WalkAll(map).Where(position => deep.Contains(position) && Array.Exists(seen.bridges, bridge => IsBeside(bridge, position)));
    }

    private static IEnumerable<Vector2> WalkAll(MapData map)
    {
        var parameters = DatabaseManager.GetFilteredFirst<BattleParametersInfo>()!;
        map.OnLoad(parameters);
        return from route in map.routes.list
               from lane in new Spline(route, parameters.common.unitsInRow, LaneSettings.Of(parameters)).subSplines
               from step in Enumerable.Range(0, (int)(lane.length / Step))
               select lane.GetPosition(step * Step, out _);
    }

    private static bool IsBeside(MapScenery.Shape bridge, Vector2 position)
    {
        var line = new Line2D(bridge.points[0], bridge.points[^1]);
        return line.GetProjectedPointValue(position) is >= 0 and <= 1 && line.GetSqrDistanceToPoint(position) < MathF.Pow(bridge.width / 2 + Near, 2);
    }
}
