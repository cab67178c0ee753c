using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views.Ground;
using VL2.Views.Ground.Layers;

namespace VL2.Campaign;

/// <summary>The ground of a campaign's land. The areas of neighbouring maps blend into each other like wet paint.</summary>
internal sealed record CampaignGround(CampaignLand land) : IDrawing
{
    private const int TonesCount = 420, TuftsCount = 2400;

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var area = GroundCoordinates.ToPicture(CampaignLand.area);
        canvas.Scale(size.x / area.Width, size.y / area.Height);
        canvas.Translate(-area.Left, -area.Top);
        var scenery = land.scenery;
        var random = new Random(scenery.seed);
        SoftShapePainter.Paint(canvas, area, SKBlendMode.Src, soft => PaintCountries(soft, area, random));
        PaintTufts(canvas, area, random);
        foreach (var hill in scenery.hills) Hills.Paint(canvas, hill, land.GetStyle(land.FindZone(hill.points[0])), random);
        foreach (var patch in scenery.patches) Patches.Paint(canvas, patch, scenery.style, random);
        using var water = new Water(scenery, random);
        water.PaintShore(canvas);
        using var paths = new Paths(RoadLayout.Of(land.map), random);
        paths.Paint(canvas, scenery.style, random);
        water.Paint(canvas, area);
        foreach (var bridge in scenery.bridges) Bridges.Paint(canvas, bridge, random);
    }

    private void PaintCountries(SKCanvas canvas, SKRect all, Random random)
    {
        canvas.Clear(land.scenery.style.ground.ToSkia());
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 45);
        foreach (var (_, cell) in land.campaign.territories.diagram.generatedCells)
        {
            using var area = new SKPathBuilder();
            area.AddPoly([.. cell.region.Select(corner => GroundCoordinates.ToPicture(corner * CampaignLand.Scale))]);
            using var country = area.Detach();
            using var fill = HandDrawing.Fill(land.GetStyle((int)cell.color).ground);
            fill.MaskFilter = blur;
            canvas.DrawPath(country, fill);
        }
        for (var i = 0; i < TonesCount; i++) PaintTone(canvas, Soil.Anywhere(all, random), random);
    }

    private void PaintTone(SKCanvas canvas, SKPoint at, Random random)
    {
        var tones = StyleAt(at).tones;
        var tone = tones[random.Next(tones.Length)];
        var radius = 50 + 110 * random.NextSingle();
        using var shader = SKShader.CreateRadialGradient(default, radius, [tone.ToSkia(0.8f), tone.ToSkia(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.Scale(1, GroundCoordinates.Tilt);
        canvas.DrawCircle(0, 0, radius, paint);
        canvas.Restore();
    }

    private void PaintTufts(SKCanvas canvas, SKRect all, Random random)
    {
        for (var i = 0; i < TuftsCount; i++)
        {
            var at = Soil.Anywhere(all, random);
            if (Noise.At(at.X / 120, at.Y / 70) < 0.56f) continue;
            using var pen = HandDrawing.Pen(StyleAt(at).mark, 4, 0.5f);
            canvas.DrawLine(at.X, at.Y, at.X + random.Next(-5, 6), at.Y - 9, pen);
        }
    }

    private GroundStyle StyleAt(SKPoint at) => land.GetStyle(land.FindZone(GroundCoordinates.ToWorld(at)));
}
