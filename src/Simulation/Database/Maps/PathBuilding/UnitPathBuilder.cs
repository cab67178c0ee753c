using KX;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Database.Map.PathBuilding;

/// <summary>
/// Finds ways between buildings as people would walk them: straight where nothing stands there, else in gentle curves around
/// other buildings and obstacles, and through the middle of gaps that are too narrow to keep away from both sides.
/// </summary>
public sealed class UnitPathBuilder
{
    /// <summary>How near to an obstacle the middle of a way can come at all.</summary>
    private const float SmallestClearance = 30;

    /// <summary>How much further units would rather walk than squeeze through.</summary>
    private const float PriceOfNarrowness = 2;

    /// <summary>How much further units would rather walk than through the middle of a building, where there is no way without one.</summary>
    private const float PriceOfSqueezing = 20;

    /// <summary>The distance from the middle of a building at which it is in the units' way.</summary>
    private const float BesideBuilding = 120;

    /// <summary>The distance around a building within which its owners go everywhere.</summary>
    private const float Yard = 60;

    /// <summary>What lanes keep between themselves and obstacles, if there is room.</summary>
    private const float Margin = 30;

    /// <summary>How far the land goes on behind the outermost points: far enough to pass there.</summary>
    private const float Border = 190;

    private readonly List<MapPointsModule.PointInfo> points;

    /// <summary>How many points lie on the map. All behind them in the list lie outside.</summary>
    private readonly int countOnMap;
    private readonly List<MapZonesModule.ZoneInfo> zones;
    private readonly MapObstacles obstacles;
    private readonly LaneSettings lanes;

    /// <summary>How the sides of the map correspond.</summary>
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

    /// <summary>The points of a route between two buildings; none when there is no way.</summary>
    /// <param name="closed">Through these it doesn't lead.</param>
    /// <param name="squeezes">Where there is no other way, it leads close past buildings.</param>
    public List<Vector2> ScanNodes(int idxFrom, int idxTo, IReadOnlyCollection<DestructibleObjectInfo> closed, bool squeezes)
    {
        var land = GetLand(idxFrom, idxTo);
        var search = new PathSearch(land, place => IsClosed(place) ? float.PositiveInfinity : PriceOf(ClearanceAt(place)));
        var path = closed.Count == 0 ? FindEqualPath(search, idxFrom, idxTo) : [];
        if (path.Count == 0) path = search.FindPath(points[idxFrom].position, points[idxTo].position);
        var isTight = squeezes && path.Count == 0 && closed.Count == 0;
        if (isTight) path = new PathSearch(land, PriceOfGap).FindPath(points[idxFrom].position, points[idxTo].position);
        if (path.Count == 0) return path;
        var band = new ElasticBand(isTight ? RoomAt : ClearanceAt, IsClosed, wantedClearance, SmallestClearance).Relax(path);
        return ChooseNodes(band, idxFrom, idxTo);

        // neither a building in a bottleneck nor one close to the shore parts the land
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
    /// When half a turn of the map exchanges the two buildings, a way past its middle leads both owners past the same things.
    /// There may be none, for example because a building stands there.
    /// </summary>
    private List<Vector2> FindEqualPath(PathSearch search, int idxFrom, int idxTo)
    {
        var turn = symmetries.Find(symmetry => symmetry.isHalfTurn && symmetry.GetImage(idxFrom) == idxTo);
        if (turn == null) return [];
        var half = search.FindPath(points[idxFrom].position, turn.center);
        return [.. half, .. half.ConvertAll(turn.Apply).AsEnumerable().Reverse().Skip(1)];
    }

    /// <summary>The distance from a place to the edge of the land: nobody walks out of the picture.</summary>
    private static float GetDistanceToEdge(Rect land, Vector2 place) => MathF.Min(
        MathF.Min(place.x - land.xMin, land.xMax - place.x), MathF.Min(place.y - land.yMin, land.yMax - place.y));

    /// <summary>The part of the land on which a way can lie. It reaches to places outside the map only for those who come from there.</summary>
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

    /// <summary>Chooses as few nodes as keep the lanes on their way.</summary>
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

    /// <summary>Whether the way leads through a zone. There the nodes lie close together, because they tell where the zone begins and ends.</summary>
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
