using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Database;
using VL2.Views.Ground.Layers;

namespace VL2.Views.Ground;

/// <summary>Everything on a map that lies flat, painted from the bottom to the top.</summary>
internal sealed record GroundDrawing(MapScenery scenery, MapData map, MapScenery.Thing[] plants) : IDrawing
{
    public float margin => 0;

    /// <summary>
    /// The scenery decides, whoever has built the map around it: a match shows the image that the page of its map has had painted.
    /// </summary>
    public bool Equals(GroundDrawing? other) => scenery == other?.scenery;

    public override int GetHashCode() => scenery.GetHashCode();

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(size.x / GroundFrame.land.width, size.y / GroundFrame.land.height);
        var random = new Random(scenery.seed);
        Soil.Paint(canvas, scenery.style, random);
        if (scenery.chasms.Length > 0) Chasms.Paint(canvas, scenery, random);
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
        water.Paint(canvas);
        foreach (var bridge in scenery.bridges) Bridges.Paint(canvas, bridge, random);
        Light.Paint(canvas, scenery.style, plants);

        // fields lie under the roads, paving on them
        void PaintPatches(bool paved)
        {
            foreach (var patch in scenery.patches)
                if (patch.kind == MapScenery.PatchKind.Cobbles == paved) Patches.Paint(canvas, patch, scenery.style, random);
        }
    }
}
