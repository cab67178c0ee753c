using KX;
using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>The roads between buildings, and the bare ground around the buildings.</summary>
internal sealed class Paths : IDisposable
{
    private const float Width = 50;
    private const float YardRadius = 128;

    private readonly SKPath[] roads;

    public Paths(RoadLayout roadLayout, Random random)
    {
        roads = Array.ConvertAll(roadLayout.roads, road => Bend(road, random));
        bare = Join(roads, roadLayout.buildings, random);
    }

    /// <summary>The area of bare ground.</summary>
    public SKPath bare { get; }

    public void Dispose()
    {
        bare.Dispose();
        foreach (var road in roads) road.Dispose();
    }

    public void Paint(SKCanvas canvas, GroundStyle style, Random random) => Paint(canvas, bare, roads, style, random);

    /// <param name="bare">The area of bare ground.</param>
    /// <param name="roads">The centre lines of the roads, for the ruts.</param>
    public static void Paint(SKCanvas canvas, SKPath bare, SKPath[] roads, GroundStyle style, Random random)
    {
        PaintVerge(canvas, bare, style);
        PaintBed(canvas, bare, style);

        canvas.Save();
        canvas.ClipPath(bare, antialias: true);
        foreach (var road in roads) PaintRuts(canvas, road, style, random);
        canvas.Restore();
        PaintEdge(canvas, bare, style, random);
    }

    /// <summary>Adds bends to a road, since a straight one would look unnatural.</summary>
    private static SKPath Bend(Vector2[] positions, Random random)
    {
        var bent = new List<Vector2> { positions[0] };
        for (var i = 1; i < positions.Length; i++)
        {
            Vector2 from = positions[i - 1], delta = positions[i] - from;
            var turns = (int)(delta.magnitude / 130);
            for (var turn = 1; turn <= turns; turn++)
                bent.Add(from + delta * ((float)turn / (turns + 1)) + new Vector2(-delta.y, delta.x).normalized * random.Next(-16, 17));
            bent.Add(positions[i]);
        }
        return GroundCoordinates.Smooth([.. bent], closed: false);
    }

    /// <summary>
    /// Joins all bare ground to one area with an uneven edge. This uses regions of pixels instead of paths: where many roads meet, a union of paths
    /// sometimes loses an outline, and the land between the roads would become bare.
    /// </summary>
    private static SKPath Join(SKPath[] roads, Vector2[] buildings, Random random)
    {
        using var lines = new SKPathBuilder();
        foreach (var road in roads) lines.AddPath(road);
        using var yards = new SKPathBuilder();
        foreach (var building in buildings) HandDrawing.AddBlot(yards, GroundCoordinates.ToPicture(building), YardRadius, random);
        using var line = lines.Detach();
        using var pen = HandDrawing.Pen(Color.white, Width);
        using var worn = pen.GetFillPath(line);
        using var yard = yards.Detach();
        using var together = new SKRegion(worn);
        using var around = new SKRegion(yard);
        together.Op(around, SKRegionOperation.Union);
        using var outline = together.GetBoundaryPath() ?? new SKPath(); // null if there are no buildings
        return HandDrawing.Roughen(outline, 34, 5, random.Next());
    }

    /// <summary>Paints thinner grass around the bare ground.</summary>
    private static void PaintVerge(SKCanvas canvas, SKPath bare, GroundStyle style)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        using var pen = HandDrawing.Pen(Color.Lerp(style.pathEdge, style.ground, 0.35f), 34, 0.5f);
        pen.MaskFilter = blur;
        canvas.DrawPath(bare, pen);
    }

    /// <summary>Paints the bare ground slightly lower than the land around it, with a shadow at its upper edge.</summary>
    private static void PaintBed(SKCanvas canvas, SKPath bare, GroundStyle style)
    {
        using var shade = HandDrawing.Fill(Color.Lerp(style.path, style.pathEdge, 0.75f));
        using var bed = HandDrawing.Fill(style.path);
        canvas.DrawPath(bare, shade);
        canvas.Save();
        canvas.ClipPath(bare, antialias: true);
        canvas.Translate(3, 7);
        canvas.DrawPath(bare, bed);
        canvas.Restore();
    }

    /// <summary>Paints two ruts along the centre line, on a strip of lighter, dried earth.</summary>
    private static void PaintRuts(SKCanvas canvas, SKPath road, GroundStyle style, Random random)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8);
        using var dry = HandDrawing.Pen(Color.Lerp(style.path, Color.white, 0.4f), Width * 0.4f, 0.6f);
        dry.MaskFilter = blur;
        canvas.DrawPath(road, dry);

        using var pen = HandDrawing.Pen(Color.Lerp(style.path, style.pathEdge, 0.6f), 4, 0.55f);
        using var measure = new SKPathMeasure(road);
        foreach (var side in (ReadOnlySpan<float>)[-10, 10])
            for (var at = 70f + random.Next(40); at < measure.Length - 110; at += 60 + random.Next(70))
            {
                using var path = new SKPathBuilder();
                var end = at + 30 + random.Next(50);
                for (var isFirst = true; at < end && measure.GetPositionAndTangent(at, out var position, out var along); at += 10, isFirst = false)
                {
                    var rut = new SKPoint(position.X - along.Y * side, position.Y + along.X * side);
                    if (isFirst) path.MoveTo(rut);
                    else path.LineTo(rut);
                }
                using var line = path.Detach();
                canvas.DrawPath(line, pen);
            }
    }

    /// <summary>Paints clumps of ground and some stones along the edge of the bare area.</summary>
    private static void PaintEdge(SKCanvas canvas, SKPath bare, GroundStyle style, Random random)
    {
        using var clumps = new SKPathBuilder();
        using var stones = new SKPathBuilder();
        using var measure = new SKPathMeasure(bare);
        do
        {
            for (var at = 20f; at < measure.Length; at += 30 + random.Next(110))
            {
                if (random.Next(5) == 0) AddBlot(stones, at, 6 + 6 * random.NextSingle());
                else for (var count = random.Next(1, 4); count > 0; count--) AddBlot(clumps, at + count * 13, 8 + 9 * random.NextSingle());
            }
        } while (measure.NextContour());
        var shade = Color.Lerp(style.path, style.pathEdge, 0.8f);
        HandDrawing.PaintRaised(canvas, clumps, Color.Lerp(style.ground, style.tones[0], 0.3f), shade);
        HandDrawing.PaintRaised(canvas, stones, Color.Lerp(style.rock, style.path, 0.35f), shade);

        void AddBlot(SKPathBuilder path, float at, float radius)
        {
            if (measure.GetPosition(at, out var position)) HandDrawing.AddBlot(path, position, radius, random);
        }
    }
}
