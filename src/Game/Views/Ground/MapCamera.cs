using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>Looks at the land of a map, so that all of its buildings are in view, or those of one screen on a larger map.</summary>
public class MapCamera : Camera
{
    /// <summary>The width of a usual screen for its height.</summary>
    private const float UsualWidth = 16 / 9f;

    private readonly MapOutlook outlook;

    /// <inheritdoc cref="MapOutlook(MapHeader, MapData, bool, Rect?)"/>
    public MapCamera(Pictures pictures, MapHeader header, MapData map, bool isWhole = false, Rect? part = null)
    {
        this.map = map;
        world.sortsByDepth = false;
        ground = world.Add(new GroundView(pictures, header, map));
        outlook = new(header, map, isWhole, part);
        shift = outlook.firstScreen;
    }

    public MapData map { get; }

    public GroundView ground { get; }

    /// <summary>The height of what lies over the lower edge: the battlefield is seen above it.</summary>
    public float covered { get; set; }

    /// <summary>The height of what lies over the upper edge: the roofs are seen below it.</summary>
    public float coveredAbove { get; set; }

    /// <summary>The part of the screen that nothing lies over.</summary>
    public Rect free => new(0, coveredAbove, size.x, size.y - coveredAbove - covered);

    /// <summary>The room that the lowest buildings need below them for their signs, however far away the land is.</summary>
    public float signHeight { get; set; }

    /// <summary>What is seen in the middle of the view, as long as nothing shifts it.</summary>
    public Vector2 middle => outlook.wanted.center;

    /// <summary>How far the view has left the middle of the map.</summary>
    public Vector2 shift { get; set; }

    /// <summary>How near the view is. Above 1 it comes nearer to the middle of the battlefield, and its edges are lost to sight.</summary>
    public float closeness { get; set; } = 1;

    /// <summary>
    /// Whether everything around the battlefield is hidden. Then wider screens show it as near to the middle as usual ones do, even at the end of the
    /// land.
    /// </summary>
    public bool isFramed { get; set; }

    /// <summary>Shows the whole battlefield in this size.</summary>
    public void Fit(Vector2 size)
    {
        this.size = size;
        ground.closeness = closeness;
        var whole = outlook.FindZoom(size, covered, coveredAbove, signHeight);
        orthographicSize = size.y / whole / 2 / closeness;
        var (above, below) = MapOutlook.FindTaken(whole, covered, coveredAbove, signHeight);
        var seen = middle + shift + new Vector2(0, (above - below) / 2 / zoom);
        var onLand = isFramed ? MathF.Min(size.x, size.y * UsualWidth) : size.x;
        var beside = MathF.Max(0, ground.land.width / 2 - onLand / zoom / 2);
        center = new(float.Clamp(seen.x, ground.land.center.x - beside, ground.land.center.x + beside),
            MathF.Max(seen.y, ground.land.yMin + orthographicSize - covered / zoom)); // only the interface lies below the land
        ground.ShowBeyond(view);
    }

    /// <summary>Shows this part of the land, whatever else there is.</summary>
    public void Show(Rect part, Vector2 size)
    {
        this.size = size;
        center = part.center;
        orthographicSize = part.height / 2;
        ground.ShowBeyond(view);
    }
}
