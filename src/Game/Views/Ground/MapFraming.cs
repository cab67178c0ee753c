using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules;

namespace VL2.Views.Ground;

/// <summary>
/// Calculates which part of a map has to be visible, and the largest scale at which it fits. Can be used by any thread, before there is a view.
/// </summary>
public sealed class MapFraming
{
    /// <summary>
    /// The visible margin around the outermost buildings. It is larger above, because buildings extend upwards from their positions.
    /// </summary>
    private const float Beside = 180, Below = 120, Above = 300;

    /// <summary>The part of the upper margin that the interface may cover.</summary>
    private const float Free = 150;

    /// <summary>The minimum distance from the centre to the edges of the visible area, on maps where players can move the view.</summary>
    private static readonly Vector2 usual = new(950, 480);

    /// <summary>The area that has to be visible around the giant: half its width without the margins, and its height.</summary>
    private static readonly Vector2 giant = new(130, 530);

    /// <param name="isWhole">Whether to show the whole map instead of a single screen.</param>
    /// <param name="part">An area that has to be visible in addition to the buildings; null for none.</param>
    public MapFraming(MapHeader header, MapData map, bool isWhole, Rect? part = null)
    {
        var (viewports, edge) = (new MapViewports(header, map), MultiscreenModule.halfScreenSize);
        var positions = map.pointsOnMap.Select(point => point.position).Concat(GroundView.GetScenery(map).sights)
            .Concat(part is { } area ? [new(area.xMin, area.yMin), new(area.xMax, area.yMax)] : [])
            .SelectMany(position => isWhole ? [position]
                : viewports.FindSeen(position).Select(seen => Vector2.Min(Vector2.Max(seen, -edge), edge)).Concat(FindOnScreens(position)))
            .ToList();
        if (header.isWide && !isWhole) positions.AddRange([-usual, usual]);
        if (map.environment.gorvak is { isEnabled: true } gorvak)
        {
            var position = isWhole ? gorvak.position : viewports.ToScreen(gorvak.position);
            var body = giant * gorvak.size;
            positions.AddRange([position - new Vector2(body.x, 0), position + body - new Vector2(0, Above)]);
        }
        var (lowest, highest) = (positions.Aggregate(Vector2.Min), positions.Aggregate(Vector2.Max));
        firstScreen = isWhole ? default : viewports.places[0];
        wanted = new(lowest.x - Beside, lowest.y - Below, highest.x - lowest.x + 2 * Beside, highest.y - lowest.y + Below + Above);

        // where the match moves from screen to screen, a building near the border between two screens takes part on both
        IEnumerable<Vector2> FindOnScreens(Vector2 position) => header.isWide || map.environment.battleRoyal.isUsed ? []
            : viewports.places.Select(screen => position - screen).Where(seen => MathF.Abs(seen.x) <= edge.x && MathF.Abs(seen.y) <= edge.y);
    }

    public Rect wanted { get; }

    /// <summary>The offset of the first screen from the centre of the map.</summary>
    public Vector2 firstScreen { get; }

    /// <summary>The highest zoom at which the <see cref="wanted"/> area fits into a view of this size.</summary>
    /// <param name="covered">The height of the interface at the lower edge.</param>
    /// <param name="coveredAbove">The height of the interface at the upper edge.</param>
    /// <param name="signHeight">The height on the screen that the HUD below the lowest buildings needs.</param>
    public float FindZoom(Vector2 size, float covered, float coveredAbove = 0, float signHeight = 0)
    {
        return MathF.Min(size.x / wanted.width, MathF.Min(
            MathF.Min(FindLower(0, 0), FindLower(coveredAbove, Free)),
            MathF.Min(FindLower(signHeight, Below), FindLower(coveredAbove + signHeight, Free + Below))));

        // the zoom at which the land fits if a fixed height of the screen replaces a part of the margin
        float FindLower(float screen, float land) => (size.y - covered - screen) / (wanted.height - land);
    }

    /// <summary>How much height the interface takes from the land above and below, without the parts that lie over the margins.</summary>
    public static (float above, float below) FindTaken(float zoom, float covered, float coveredAbove, float signHeight)
        => (MathF.Max(0, coveredAbove - Free * zoom), covered + MathF.Max(0, signHeight - Below * zoom));
}
