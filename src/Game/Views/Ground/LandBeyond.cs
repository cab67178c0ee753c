using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views.Ground;

/// <summary>
/// Lets the land go on beyond its edges, as in a mirror: small screens with large texts, and very wide ones, see more than is painted. Only ground
/// and plants lie near the edges, so nobody takes it for a second battlefield.
/// </summary>
internal sealed class LandBeyond(GroundView ground, GroundDrawing drawing) : Node
{
    /// <summary>How far the land goes on to each side. What lies farther from the edges already belongs to the battle.</summary>
    private const float Beside = 800, AboveAndBelow = 500;

    /// <summary>How much more than the view is covered, so that a view that moves or shakes doesn't need new land and plants at once.</summary>
    private const float Spare = 200;

    /// <summary>How much of the view the two lands share at their edge, so that no line shows between them.</summary>
    private const float Seam = 0.002f;

    private readonly List<Sprite> plants = [];
    private Mirror[] mirrors = [];
    private Rect planted = drawing.land;

    /// <summary>All land that may be seen.</summary>
    public static Rect Extend(Rect land)
        => new(land.x - Beside, land.y - AboveAndBelow, land.width + 2 * Beside, land.height + 2 * AboveAndBelow);

    /// <summary>Makes sure that there is land wherever this view looks.</summary>
    public void Show(Rect view)
    {
        if (Holds(drawing.land, view) || Holds(planted, view)) return;
        planted = view.Inset(-Spare);
        mirrors = [.. from x in new[] { -1, 0, 1 }
                      from y in new[] { -1, 0, 1 }
                      let mirror = new Mirror(drawing.land, x, y, Seam * view.width)
                      where (x, y) != (0, 0) && mirror.place.Overlaps(planted)
                      select mirror];
        foreach (var plant in plants) plant.DestroyNow();
        plants.Clear();
        foreach (var mirror in mirrors)
            foreach (var plant in drawing.plants)
                if (mirror.Reflect(plant.at) is var place && planted.Contains(place) && !drawing.land.Contains(place))
                    plants.Add(ground.Stand(plant, place));
    }

    protected override void Draw(Painter painter)
    {
        foreach (var mirror in mirrors) painter.Draw(drawing, mirror.place, drawing.scenery.style.light, ground.closeness, mirror.scale);
    }

    private static bool Holds(Rect outer, Rect inner)
        => inner.xMin >= outer.xMin && inner.xMax <= outer.xMax && inner.yMin >= outer.yMin && inner.yMax <= outer.yMax;

    /// <summary>The land once more, on its other side.</summary>
    /// <param name="x">Whether it lies to the left (-1) or to the right (1) of the land, or neither (0).</param>
    /// <param name="y">The same for below and above.</param>
    /// <param name="shared">How much of both lies at the same place.</param>
    private readonly record struct Mirror(Rect land, int x, int y, float shared)
    {
        public Rect place => new(land.x + x * (land.width - shared), land.y + y * (land.height - shared), land.width, land.height);

        public Vector2 scale => new(x == 0 ? 1 : -1, y == 0 ? 1 : -1);

        public Vector2 Reflect(Vector2 point) => place.center + (point - land.center) * scale;
    }
}
