using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules;

namespace VL2.Views.Ground;

/// <summary>Looks at the land of a map, so that all of its buildings are in view, or those of one screen on a larger map.</summary>
public class MapCamera : Camera
{
    /// <summary>How much land is seen beyond the outermost buildings. They stand on their places, so they need more above.</summary>
    private const float Beside = 180, Below = 120, Above = 300;

    /// <summary>The part of the land above that lies higher than all roofs, and may be covered.</summary>
    private const float Free = 150;

    /// <summary>Whoever can look around sees so much to each side.</summary>
    private static readonly Vector2 usual = new(950, 480);

    /// <summary>Half the width of the giant's picture, and its height. He stands beside all boards.</summary>
    private static readonly Vector2 giant = new(130, 530);

    private readonly Rect wanted;

    /// <param name="isWhole">A map of several screens is seen from end to end, as on its pictures.</param>
    /// <param name="part">Buildings can stand anywhere there, and all of it is in view, whether they do or not.</param>
    public MapCamera(Pictures pictures, MapHeader header, MapData map, bool isWhole = false, Rect? part = null)
    {
        this.map = map;
        world.sortsByDepth = false;
        ground = world.Add(new GroundView(pictures, header, map));
        var (screens, edge) = (new MapScreens(header, map), MultiscreenModule.halfScreenSize);
        var places = map.pointsOnMap.Select(point => point.position).Concat(ground.scenery.sights)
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
        if (!isWhole) shift = screens.places[0];
        wanted = new(lowest.x - Beside, lowest.y - Below, highest.x - lowest.x + 2 * Beside, highest.y - lowest.y + Below + Above);
    }

    public MapData map { get; }

    public GroundView ground { get; }

    /// <summary>The height of what lies over the lower edge: the battlefield is seen above it.</summary>
    public float covered { get; set; }

    /// <summary>The same for the upper edge: the roofs are seen below it.</summary>
    public float coveredAbove { get; set; }

    /// <summary>The part of the screen that nothing lies over.</summary>
    public Rect free => new(0, coveredAbove, size.x, size.y - coveredAbove - covered);

    /// <summary>The room that the lowest buildings need below them for their signs, however far away the land is.</summary>
    public float signHeight { get; set; }

    /// <summary>What is seen in the middle of the view, as long as nothing shifts it.</summary>
    public Vector2 middle => wanted.center;

    /// <summary>How far the view has left the middle of the map.</summary>
    public Vector2 shift { get; set; }

    /// <summary>Above 1 the view comes nearer to the middle of the battlefield, and its edges are lost to sight.</summary>
    public float closeness { get; set; } = 1;

    /// <summary>Shows the whole battlefield in this size.</summary>
    public void Fit(Vector2 size)
    {
        this.size = size;
        var whole = MathF.Min(size.x / wanted.width, MathF.Min(
            MathF.Min(FindZoom(0, 0), FindZoom(coveredAbove, Free)),
            MathF.Min(FindZoom(signHeight, Below), FindZoom(coveredAbove + signHeight, Free + Below))));
        orthographicSize = size.y / whole / 2 / closeness;
        var (above, below) = (MathF.Max(0, coveredAbove - Free * whole), covered + MathF.Max(0, signHeight - Below * whole));
        var seen = wanted.center + shift + new Vector2(0, (above - below) / 2 / zoom);
        var beside = MathF.Max(0, ground.land.width / 2 - size.x / zoom / 2);
        center = new(float.Clamp(seen.x, ground.land.center.x - beside, ground.land.center.x + beside),
            MathF.Max(seen.y, ground.land.yMin + orthographicSize - covered / zoom)); // only the interface lies below the land
    }

    /// <summary>Shows this part of the land, whatever else there is.</summary>
    public void Show(Rect part, Vector2 size) => (this.size, center, orthographicSize) = (size, part.center, part.height / 2);

    /// <summary>At which so much of the screen is left for other things, instead of so much land.</summary>
    private float FindZoom(float screen, float land) => (size.y - covered - screen) / (wanted.height - land);
}
