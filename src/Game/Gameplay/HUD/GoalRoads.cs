using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The roads that lead to a throne or to beacons, each from the last building before it. Who comes there decides such a match, so players want to see
/// them as well as the buildings.
/// </summary>
internal sealed class GoalRoads
{
    /// <summary>Of the squares of which a road consists here, in units of the map.</summary>
    public const float Width = 80;

    private const float Step = Width / 2;

    /// <summary>So near to another building a road is the one that leads there.</summary>
    private const float LastBuilding = 150;

    private readonly List<PointInfo> points;
    private readonly HashSet<(int column, int row)> squares = [];

    public GoalRoads(Battle battle)
    {
        points = battle.gameplay.points;
        foreach (var route in battle.routes.routes)
        {
            if (IsGoal(route.fromPoint)) Follow(route, route.fromPoint, true);
            if (IsGoal(route.toPoint)) Follow(route, route.toPoint, false);
        }
        middles = [.. squares.Select(square => new Vector2(square.column, square.row) * Width)];
    }

    /// <summary>Of all squares.</summary>
    public Vector2[] middles { get; }

    private static bool IsGoal(PointInfo point) => point.modeType is PointInfo.Type.KingOfTheHill or PointInfo.Type.Domination;

    private void Follow(Route route, PointInfo goal, bool direction)
    {
        for (var way = 0f; way < route.spline.length; way += Step)
        {
            var place = route.spline.GetPosition(0, way, direction);
            if (points.Exists(point => point != goal && Vector2.Distance(point.position, place) < LastBuilding)) return;
            squares.Add(((int)MathF.Round(place.x / Width), (int)MathF.Round(place.y / Width)));
        }
    }
}
