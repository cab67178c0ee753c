using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.HUD;

/// <summary>The roads of a map, divided into squares, so that panels can avoid them.</summary>
internal sealed class RoadGrid
{
    /// <summary>The size of the squares of a road, in units of the map.</summary>
    public const float Width = 80;

    private const float Step = Width / 2;

    /// <summary>The last part of a road to a throne or a beacon begins at this distance from other buildings, in map units.</summary>
    private const float LastBuilding = 150;

    private readonly GameplayComponent gameplay;
    private readonly Dictionary<Route, Vector2[]> squares = [];
    private readonly HashSet<Vector2> found = [];

    public RoadGrid(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        var routes = gameplay.battle.routes.routes;
        all = [.. routes.Where(route => !route.isFlying).SelectMany(FindSquares).Distinct()];
        toGoals = [.. routes.SelectMany(route => FindEnd(route, true).Concat(FindEnd(route, false))).Distinct()];
    }

    /// <summary>The squares of all roads, with soldiers or without.</summary>
    public Vector2[] all { get; }

    /// <summary>The squares of the last part of each road to a throne or a beacon.</summary>
    public Vector2[] toGoals { get; }

    /// <summary>
    /// The squares of all roads with visible soldiers. Each road is included as a whole, so that panels don't have to move with each step of the
    /// soldiers.
    /// </summary>
    public IReadOnlyCollection<Vector2> FindUsed()
    {
        found.Clear();
        foreach (var group in gameplay.battle.units.groups)
            if (gameplay.perception.IsVisible(group)) found.UnionWith(FindSquares(group.route));
        return found;
    }

    private Vector2[] FindSquares(Route route)
    {
        if (!squares.TryGetValue(route, out var known)) squares[route] = known = [.. Follow(route, true).Distinct()];
        return known;
    }

    private IEnumerable<Vector2> FindEnd(Route route, bool direction)
    {
        var goal = route.GetFrom(direction);
        return goal.modeType is not (PointInfo.Type.KingOfTheHill or PointInfo.Type.Domination) ? []
            : Follow(route, direction).TakeWhile(position
                => !gameplay.battle.gameplay.points.Exists(point => point != goal && Vector2.Distance(point.position, position) < LastBuilding));
    }

    private static IEnumerable<Vector2> Follow(Route route, bool direction)
    {
        for (var way = 0f; way < route.spline.length; way += Step)
        {
            var position = route.spline.GetPosition(0, way, direction) / Width;
            yield return new Vector2(MathF.Round(position.x), MathF.Round(position.y)) * Width;
        }
    }
}
