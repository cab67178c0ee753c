using KX;
using VL2.Database;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules;

/// <summary>The tufts of grass on a map, and the sections of the routes that lead through them. Neither changes during a match.</summary>
public sealed class GrassLayout
{
    /// <summary>The minimum distance between tall grass and buildings.</summary>
    private const float Yard = 130;

    public static readonly GrassLayout Empty = new([], [], []);

    private readonly TuftCrossing[][][] sections;

    /// <param name="sections">For each lane of each route, the sections that lead through tufts.</param>
    private GrassLayout(Vector2[] tufts, int[][] neighbours, TuftCrossing[][][] sections)
        => (this.tufts, this.neighbours, this.sections) = (tufts, neighbours, sections);

    public Vector2[] tufts { get; }

    /// <summary>For each tuft, the indexes of the neighbours to which fire can spread.</summary>
    public int[][] neighbours { get; }

    public static GrassLayout Grow(Battle battle)
    {
        var config = battle.grassConfig;
        Vector2[] tufts = [.. FindPlaces(battle.map, config)];
        if (tufts.Length == 0) return Empty;
        int[][] neighbours = [.. tufts.Select((tuft, i) => FindNear(tufts, i, config.nearByDistance))];
        return new(tufts, neighbours, [.. battle.map.routes.list.Select((_, i) => FindStretches(battle.routes.GetByIndex(i), tufts, config))]);
    }

    /// <summary>The positions of the tufts, in staggered rows. On a symmetric map the grass is symmetric, too.</summary>
    private static IEnumerable<Vector2> FindPlaces(MapData map, BattleParametersInfo.Grass config)
    {
        List<Polygon> areas = [.. map.environment.grass.Select(area => new Polygon([.. area]))];
        if (areas.Count == 0) yield break;
        var step = new Vector2(config.sizeX * 1.5f, config.sizeY * 1.25f);
        var corners = map.environment.grass.SelectMany(area => area).ToList();
        var (from, to) = (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        for (var row = (int)(from.y / step.y); row * step.y <= to.y; row++)
            for (var column = (int)(from.x / step.x) - 1; column * step.x <= to.x; column++)
            {
                var place = new Vector2((column + (row & 1) * 0.5f) * step.x, row * step.y);
                if (areas.Exists(area => area.TestPoint(place))
                    && !map.points.list.Exists(point => (point.position - place).magnitude < Yard)) yield return place;
            }
    }

    private static int[] FindNear(Vector2[] tufts, int index, float distance) => [.. Enumerable.Range(0, tufts.Length)
        .Where(other => other != index && (tufts[other] - tufts[index]).sqrMagnitude <= distance * distance)];

    private static TuftCrossing[][] FindStretches(Route? route, Vector2[] tufts, BattleParametersInfo.Grass config)
    {
        if (route == null) return [];
        var lanes = route.spline.subSplines;
        List<TuftCrossing>[] stretches = [.. lanes.Select(_ => new List<TuftCrossing>())];
        List<Spline.LaneSection> crossings = [];
        for (var tuft = 0; tuft < tufts.Length; tuft++)
        {
            crossings.Clear();
            route.spline.IntersectWithEllipse(tufts[tuft], config.sizeX, config.sizeY, true, crossings);
            foreach (var (lane, from, to) in crossings)
            {
                var scale = route.spline.length / lanes[lane].length;
                stretches[lane].Add(new(tuft, from * scale, to * scale));
            }
        }
        return [.. stretches.Select(lane => lane.ToArray())];
    }

    /// <summary>The sections of a lane within tufts; empty for flying routes.</summary>
    internal ReadOnlySpan<TuftCrossing> GetSections(Route route, int lane) => route.index < sections.Length ? sections[route.index][lane] : [];

    /// <summary>A section of a lane within a tuft. Distances are measured along the first lane, like those of units.</summary>
    internal readonly record struct TuftCrossing(int tuft, float from, float to);
}
