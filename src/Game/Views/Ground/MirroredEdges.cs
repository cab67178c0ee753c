using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views.Ground;

/// <summary>Extends the land beyond its edges by mirroring it, for screens that show more than is painted.</summary>
internal sealed class MirroredEdges(GroundView ground, GroundDrawing drawing) : Node
{
    /// <summary>How much of the mirrored land is shown on each side. More would mirror too much of the battlefield.</summary>
    private const float Beside = 800, AboveAndBelow = 500;

    /// <summary>How far the land is extended beyond the view, so that small movements of the view don't need an update.</summary>
    private const float SpareMargin = 200;

    /// <summary>The overlap of the land and its mirrored copies, relative to the width of the view. It hides the seam.</summary>
    private const float Seam = 0.002f;

    private readonly List<Sprite> plants = [];
    private Mirror[] mirrors = [];
    private Rect planted = drawing.land;

    /// <summary>Returns the area of the land, enlarged by the mirrored land around it.</summary>
    public static Rect Extend(Rect land)
        => new(land.x - Beside, land.y - AboveAndBelow, land.width + 2 * Beside, land.height + 2 * AboveAndBelow);

    /// <summary>Extends the land if this view reaches beyond its edges.</summary>
    public void Show(Rect view)
    {
        if (Holds(drawing.land, view) || Holds(planted, view)) return;
        planted = view.Inset(-SpareMargin);
        mirrors = [.. from x in new[] { -1, 0, 1 }
                      from y in new[] { -1, 0, 1 }
                      let mirror = new Mirror(drawing.land, x, y, Seam * view.width)
                      where (x, y) != (0, 0) && mirror.place.Overlaps(planted)
                      select mirror];
        foreach (var plant in plants) plant.DestroyNow();
        plants.Clear();
        foreach (var mirror in mirrors)
            foreach (var plant in drawing.plants)
                if (mirror.Reflect(plant.at) is var position && planted.Contains(position) && !drawing.land.Contains(position))
                    plants.Add(ground.CreateSprite(plant, position));
    }

    protected override void Draw(Painter painter)
    {
        foreach (var mirror in mirrors) painter.Draw(drawing, mirror.place, drawing.scenery.style.light, ground.relativeZoom, mirror.scale);
    }

    private static bool Holds(Rect outer, Rect inner)
        => inner.xMin >= outer.xMin && inner.xMax <= outer.xMax && inner.yMin >= outer.yMin && inner.yMax <= outer.yMax;

    /// <summary>A mirrored copy of the land.</summary>
    /// <param name="x">-1 for a copy to the left of the land, 1 to the right, 0 for neither.</param>
    /// <param name="y">-1 for a copy below the land, 1 above, 0 for neither.</param>
    /// <param name="shared">The overlap with the land.</param>
    private readonly record struct Mirror(Rect land, int x, int y, float shared)
    {
        public Rect place => new(land.x + x * (land.width - shared), land.y + y * (land.height - shared), land.width, land.height);

        public Vector2 scale => new(x == 0 ? 1 : -1, y == 0 ? 1 : -1);

        public Vector2 Reflect(Vector2 point) => place.center + (point - land.center) * scale;
    }
}
