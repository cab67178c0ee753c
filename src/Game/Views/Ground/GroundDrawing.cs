using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Database;
using VL2.Views.Ground.Layers;

namespace VL2.Views.Ground;

/// <summary>Everything on a map that lies flat, painted from the bottom to the top.</summary>
internal sealed record GroundDrawing(MapScenery scenery, MapData map, Rect land, MapScenery.Thing[] plants) : IDrawing
{
    public float margin => 0;

    /// <summary>
    /// The scenery decides, whoever has built the map around it: a match shows the image that the page of its map has had painted.
    /// </summary>
    public bool Equals(GroundDrawing? other) => scenery == other?.scenery;

    public override int GetHashCode() => scenery.GetHashCode();

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var area = GroundFrame.ToPicture(land);
        canvas.Scale(size.x / land.width, size.y / land.height);
        canvas.Translate(-area.Left, -area.Top);
        var random = new Random(scenery.seed);
        Soil.Paint(canvas, area, scenery.style, random);
        if (scenery.chasms.Length > 0) Chasms.Paint(canvas, area, scenery, random);
        foreach (var hill in scenery.hills)
        {
            Hills.Paint(canvas, hill, scenery.style, random);
            foreach (var ramp in scenery.ramps) Hills.PaintRamp(canvas, ramp, hill, scenery.style, random);
        }
        PaintPatches(paved: false);
        using var water = new Water(scenery, random);
        water.PaintShore(canvas);
        Paths.Paint(canvas, scenery.style, map, random);
        PaintPatches(paved: true);
        water.Paint(canvas, area);
        foreach (var bridge in scenery.bridges) Bridges.Paint(canvas, bridge, random);
        if (scenery.halls.Length > 0) Earth.Paint(canvas, area, scenery, random);
        Light.Paint(canvas, area, scenery.style, plants);

        // fields lie under the roads, paving on them
        void PaintPatches(bool paved)
        {
            foreach (var patch in scenery.patches)
                if (patch.kind == MapScenery.PatchKind.Cobbles == paved) Patches.Paint(canvas, patch, scenery.style, random);
        }
    }
}
