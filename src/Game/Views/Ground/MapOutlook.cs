using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules;

namespace VL2.Views.Ground;

/// <summary>
/// What has to be in view of a map, and how large the map can be shown with all of that. Any thread may ask, before there is a view.
/// </summary>
public sealed class MapOutlook
{
    /// <summary>How much land is seen beyond the outermost buildings. They stand on their places, so they need more above.</summary>
    private const float Beside = 180, Below = 120, Above = 300;

    /// <summary>The part of the land above that lies higher than all roofs, and may be covered.</summary>
    private const float Free = 150;

    /// <summary>How much land somebody who can look around sees to each side.</summary>
    private static readonly Vector2 usual = new(950, 480);

    /// <summary>Half the width of the giant's picture, and its height. All boards leave him free.</summary>
    private static readonly Vector2 giant = new(130, 530);

    /// <param name="isWhole">A map of several screens is seen from end to end, as on its pictures.</param>
    /// <param name="part">Buildings can stand anywhere there, and all of it is in view, whether they do or not.</param>
    public MapOutlook(MapHeader header, MapData map, bool isWhole, Rect? part = null)
    {
        var (screens, edge) = (new MapScreens(header, map), MultiscreenModule.halfScreenSize);
        var places = map.pointsOnMap.Select(point => point.position).Concat(GroundView.GetScenery(map).sights)
            .Concat(part is { } area ? [new(area.xMin, area.yMin), new(area.xMax, area.yMax)] : [])
            .SelectMany(place => isWhole ? [place] : screens.FindSeen(place).Select(seen => Vector2.Min(Vector2.Max(seen, -edge), edge))).ToList();
        if (header.isWide && !isWhole) places.AddRange([-usual, usual]);
        if (map.environment.gorvak is { isEnabled: true } gorvak)
        {
            var place = isWhole ? gorvak.position : screens.ToScreen(gorvak.position);
            var body = giant * gorvak.size;
            places.AddRange([place - new Vector2(body.x, 0), place + body - new Vector2(0, Above)]);
        }
        var (lowest, highest) = (places.Aggregate(Vector2.Min), places.Aggregate(Vector2.Max));
        firstScreen = isWhole ? default : screens.places[0];
        wanted = new(lowest.x - Beside, lowest.y - Below, highest.x - lowest.x + 2 * Beside, highest.y - lowest.y + Below + Above);
    }

    public Rect wanted { get; }

    /// <summary>How far the first screen lies from the middle of the map.</summary>
    public Vector2 firstScreen { get; }

    /// <summary>The zoom at which all the land is seen in a view of this size.</summary>
    /// <param name="covered">The height of what lies over the lower edge.</param>
    /// <param name="coveredAbove">The height of what lies over the upper edge.</param>
    /// <param name="signHeight">What the lowest buildings need below them for their signs, however far away the land is.</param>
    public float FindZoom(Vector2 size, float covered, float coveredAbove = 0, float signHeight = 0)
    {
        return MathF.Min(size.x / wanted.width, MathF.Min(
            MathF.Min(FindLower(0, 0), FindLower(coveredAbove, Free)),
            MathF.Min(FindLower(signHeight, Below), FindLower(coveredAbove + signHeight, Free + Below))));

        // at which so much of the screen is left for other things, instead of so much land
        float FindLower(float screen, float land) => (size.y - covered - screen) / (wanted.height - land);
    }

    /// <summary>How much of the screen is taken from the land above and below. The rest lies over land that may be covered.</summary>
    public static (float above, float below) FindTaken(float zoom, float covered, float coveredAbove, float signHeight)
        => (MathF.Max(0, coveredAbove - Free * zoom), covered + MathF.Max(0, signHeight - Below * zoom));
}
