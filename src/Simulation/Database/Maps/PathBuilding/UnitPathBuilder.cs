using KX;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Database.Map.PathBuilding;

/// <summary>Finds routes between buildings: straight where nothing is in the way, otherwise in gentle curves around obstacles.</summary>
public sealed class UnitPathBuilder
{
    /// <summary>The least distance between the middle of a route and an obstacle.</summary>
    private const float SmallestClearance = 30;

    /// <summary>The extra cost of a narrow place, compared to the cost of open land.</summary>
    private const float PriceOfNarrowness = 2;

    /// <summary>The extra cost of a place in the middle of a building, for routes that can't avoid buildings.</summary>
    private const float PriceOfSqueezing = 20;

    /// <summary>The distance from the middle of a building at which the extra cost of squeezing ends.</summary>
    private const float BesideBuilding = 120;

    /// <summary>Within this distance from its ends, a route that squeezes past buildings may also lead through obstacles.</summary>
    private const float Yard = 60;

    /// <summary>The distance that lanes keep from obstacles, if there is room.</summary>
    private const float Margin = 30;

    /// <summary>How far the land extends beyond the outermost points: far enough for routes to pass there.</summary>
    private const float Border = 190;

    private readonly List<MapPointsModule.PointInfo> points;

    /// <summary>How many points are on the map. All later points in the list are outside.</summary>
    private readonly int countOnMap;
    private readonly List<MapZonesModule.ZoneInfo> zones;
    private readonly MapObstacles obstacles;
    private readonly LaneSettings lanes;

    internal readonly List<MapSymmetry> symmetries;
    private readonly float wantedClearance;

    public UnitPathBuilder(MapData map, BattleParametersInfo parameters)
    {
        (points, zones, countOnMap) = (map.points.list, map.zones.list, map.environment.outmapUnits.countOnMap);
        obstacles = new MapObstacles(points, zones);
        symmetries = MapSymmetry.FindAll(map);
        lanes = LaneSettings.Of(parameters);
        wantedClearance = lanes.GetDistanceFromMiddle(parameters.common.unitsInRow - 1) + Margin;
    }

    /// <summary>The nodes of a route between two buildings; empty if no route is possible.</summary>
    /// <param name="closed">The walls through which the route must not lead.</param>
    /// <param name="squeezes">Whether the route may lead close past buildings if there is no other way.</param>
    public List<Vector2> ScanNodes(int idxFrom, int idxTo, IReadOnlyCollection<DestructibleObjectInfo> closed, bool squeezes)
    {
        var land = GetLand(idxFrom, idxTo);
        var search = new PathSearch(land, place => IsClosed(place) ? float.PositiveInfinity : PriceOf(ClearanceAt(place)));
        var path = closed.Count == 0 ? FindEqualPath(search, idxFrom, idxTo) : [];
        if (path.Count == 0) path = search.FindPath(points[idxFrom].position, points[idxTo].position);
        var isTight = squeezes && path.Count == 0 && closed.Count == 0;
        if (isTight) path = new PathSearch(land, PriceOfGap).FindPath(points[idxFrom].position, points[idxTo].position);
        if (path.Count == 0) return path;
        var band = new PathSmoother(isTight ? RoomAt : ClearanceAt, IsClosed, wantedClearance, SmallestClearance).Relax(path);
        return ChooseNodes(band, idxFrom, idxTo);

        // buildings never reduce the room below the minimum, so that a route can pass a building in a bottleneck
        float RoomAt(Vector2 place)
        {
            var room = MathF.Min(obstacles.GetRoom(place, idxFrom, idxTo, SmallestClearance), GetDistanceToEdge(land, place));
            var isInYard = MathF.Min(Vector2.Distance(place, points[idxFrom].position), Vector2.Distance(place, points[idxTo].position)) < Yard;
            return isInYard ? MathF.Max(room, SmallestClearance) : room;
        }

        float PriceOfGap(Vector2 place)
        {
            var nearness = Arithmetic.Clamp01(1 - obstacles.GetDistanceToBuilding(place, idxFrom, idxTo) / BesideBuilding);
            return PriceOf(RoomAt(place)) + PriceOfSqueezing * nearness * nearness;
        }

        float ClearanceAt(Vector2 place) => MathF.Min(obstacles.GetClearance(place, idxFrom, idxTo), GetDistanceToEdge(land, place));

        bool IsClosed(Vector2 place) => closed.Any(wall => Vector2.Distance(place, wall.position) < wall.radius + SmallestClearance);
    }

    /// <summary>
    /// Finds a path through the middle of the map whose second half is the first one, rotated by 180 degrees. It is empty if the map has no such
    /// symmetry between the two buildings, or if the middle can't be reached.
    /// </summary>
    private List<Vector2> FindEqualPath(PathSearch search, int idxFrom, int idxTo)
    {
        var turn = symmetries.Find(symmetry => symmetry.isHalfTurn && symmetry.GetImage(idxFrom) == idxTo);
        if (turn == null) return [];
        var half = search.FindPath(points[idxFrom].position, turn.center);
        return [.. half, .. half.ConvertAll(turn.Apply).AsEnumerable().Reverse().Skip(1)];
    }

    /// <summary>The distance from a place to the edge of the land, which routes avoid like an obstacle.</summary>
    private static float GetDistanceToEdge(Rect land, Vector2 place) => MathF.Min(
        MathF.Min(place.x - land.xMin, land.xMax - place.x), MathF.Min(place.y - land.yMin, land.yMax - place.y));

    /// <summary>The area that a route can use. Points outside of the map extend it only if the route starts or ends there.</summary>
    private Rect GetLand(int idxFrom, int idxTo)
    {
        var places = points.Take(countOnMap).Append(points[idxFrom]).Append(points[idxTo]).Select(point => point.position).ToList();
        var (min, max) = (places.Aggregate(Vector2.Min), places.Aggregate(Vector2.Max));
        return new Rect(min.x, min.y, max.x - min.x, max.y - min.y).Inset(-Border);
    }

    private float PriceOf(float clearance)
    {
        if (clearance < SmallestClearance) return float.PositiveInfinity;
        var missing = Arithmetic.Clamp01(1 - clearance / wantedClearance);
        return 1 + PriceOfNarrowness * missing;
    }

    /// <summary>
    /// Chooses as few nodes on the path as the route needs to follow it and to avoid obstacles. A path through a zone gets as many nodes as allowed.
    /// </summary>
    private List<Vector2> ChooseNodes(Vector2[] band, int idxFrom, int idxTo)
    {
        const float densest = 80;
        var length = Polyline.LengthOf(band);
        var atEnds = MathF.Min(MapRoutesModule.defaultInOutLength, length / 3);
        var most = int.Max(1, (int)((length - 2 * atEnds) / densest));
        for (var pieces = IsInZone(band) ? most : 1; ; pieces++)
        {
            List<Vector2> nodes = [band[0], .. Polyline.Divide(band, atEnds, length - atEnds, pieces), band[^1]];
            if (pieces >= most || IsGood(nodes, band, idxFrom, idxTo)) return nodes;
        }
    }

    /// <summary>
    /// Whether the path leads through a zone. Its nodes are close together then, because the effects of a zone begin and end at nodes.
    /// </summary>
    private bool IsInZone(Vector2[] band) => zones.Exists(zone => Array.Exists(band, zone.IsPointInside));

    private bool IsGood(List<Vector2> nodes, Vector2[] band, int idxFrom, int idxTo)
    {
        const float tolerance = 8;
        var curve = Interpolate.NewCatmullRom([.. nodes], 10, false);
        if (Array.Exists(band, place => Polyline.GetDistance(curve, place) > tolerance)) return false;

        var route = MapRoutesModule.CreateSplineRouteInfo(idxFrom, idxTo, nodes, []);
        MapRoutesModule.FitLanes(route, obstacles, lanes);
        return new Spline(route, Spline.Offset.LanesCount, lanes).subSplines.SelectMany(lane => lane.nodes)
            .All(node => obstacles.GetClearance(node, idxFrom, idxTo) > tolerance);
    }
}
