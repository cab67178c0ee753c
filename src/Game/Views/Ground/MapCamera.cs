using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;

namespace VL2.Views.Ground;

/// <summary>A camera that shows the land of a map.</summary>
public class MapCamera : Camera
{
    /// <summary>The usual aspect ratio of a screen.</summary>
    private const float DefaultAspect = 16 / 9f;

    private readonly MapFraming framing;

    /// <inheritdoc cref="MapFraming(MapHeader, MapData, bool, Rect?)"/>
    public MapCamera(Pictures pictures, MapHeader header, MapData map, bool isWhole = false, Rect? part = null)
    {
        this.map = map;
        world.sortsByDepth = false;
        ground = world.Add(new GroundView(pictures, header, map));
        framing = new(header, map, isWhole, part);
        shift = framing.firstScreen;
    }

    public MapData map { get; }

    public GroundView ground { get; }

    /// <summary>The height of the interface at the lower edge. The battlefield is shown above it.</summary>
    public float covered { get; set; }

    /// <summary>The height of the interface at the upper edge. Buildings are shown below it.</summary>
    public float coveredAbove { get; set; }

    /// <summary>The part of the screen that the interface at the upper and lower edges leaves free.</summary>
    public Rect free => new(0, coveredAbove, size.x, size.y - coveredAbove - covered);

    /// <summary>The height on the screen that the HUD below the lowest buildings needs.</summary>
    public float signHeight { get; set; }

    /// <summary>The centre of the area that has to be visible, for a <see cref="shift"/> of 0.</summary>
    public Vector2 middle => framing.wanted.center;

    /// <summary>The offset of the view from <see cref="middle"/>.</summary>
    public Vector2 shift { get; set; }

    /// <summary>The zoom factor, relative to the zoom at which the battlefield fits into the view.</summary>
    public float relativeZoom { get; set; } = 1;

    /// <summary>
    /// Whether everything around the player's part of the map is hidden, as in a battle royale. On wide screens, the view may then extend beyond the
    /// land, because that area is hidden anyway.
    /// </summary>
    public bool isFramed { get; set; }

    /// <summary>Fits the battlefield into a view of this size.</summary>
    public void Fit(Vector2 size)
    {
        this.size = size;
        ground.relativeZoom = relativeZoom;
        var whole = framing.FindZoom(size, covered, coveredAbove, signHeight);
        orthographicSize = size.y / whole / 2 / relativeZoom;
        var (above, below) = MapFraming.FindTaken(whole, covered, coveredAbove, signHeight);
        var seen = middle + shift + new Vector2(0, (above - below) / 2 / zoom);
        var onLand = isFramed ? MathF.Min(size.x, size.y * DefaultAspect) : size.x;
        var beside = MathF.Max(0, ground.land.width / 2 - onLand / zoom / 2);
        center = new(float.Clamp(seen.x, ground.land.center.x - beside, ground.land.center.x + beside),
            MathF.Max(seen.y, ground.land.yMin + orthographicSize - covered / zoom)); // below the land, only the interface may be visible
        ground.ShowBeyond(view);
    }

    /// <summary>Shows exactly this part of the land.</summary>
    public void Show(Rect part, Vector2 size)
    {
        this.size = size;
        center = part.center;
        orthographicSize = part.height / 2;
        ground.ShowBeyond(view);
    }
}
