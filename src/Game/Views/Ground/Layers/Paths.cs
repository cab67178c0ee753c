using KX;
using SkiaSharp;
using VL2.Database;

namespace VL2.Views.Ground.Layers;

/// <summary>The roads between neighbouring buildings, and the ground trodden bare around them.</summary>
internal static class Paths
{
    private const float Width = 52;

    public static void Paint(SKCanvas canvas, GroundStyle style, MapData map, Random random)
    {
        var roads = RoadNetwork.Choose(map).Select(road => Bend([.. road.points.Select(point => point.position)], random)).ToArray();
        var places = map.points.list.ConvertAll(point => GroundFrame.ToPicture(point.position));
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        using var yard = new SKPaint { IsAntialias = true };
        PaintAll(style.pathEdge.ToSkia(0.55f), Width + 16, 150);
        PaintAll(style.path.ToSkia(), Width, 138);
        PaintAll(Color.Lerp(style.path, Color.white, 0.3f).ToSkia(0.45f), Width * 0.4f, 84);
        foreach (var road in roads) PaintPebbles(canvas, road, style, random);
        foreach (var road in roads) road.Dispose();

        void PaintAll(SKColor color, float width, float radius)
        {
            (pen.Color, pen.StrokeWidth, yard.Color) = (color, width, color);
            using var all = new SKPathBuilder();
            foreach (var road in roads) all.AddPath(road);
            using var lines = all.Detach();
            using var area = pen.GetFillPath(lines);
            using var ovals = new SKPathBuilder();
            foreach (var place in places) ovals.AddOval(SKRect.Create(place.X - radius, place.Y - radius * 0.46f, radius * 2, radius * 0.92f));
            using var yards = ovals.Detach();
            using var together = area.Op(yards, SKPathOp.Union) ?? area;
            canvas.DrawPath(together, yard);
        }
    }

    /// <summary>Nobody walks straight where nothing hurries them.</summary>
    private static SKPath Bend(Vector2[] places, Random random)
    {
        var bent = new List<Vector2> { places[0] };
        for (var i = 1; i < places.Length; i++)
        {
            Vector2 from = places[i - 1], way = places[i] - from;
            var turns = (int)(way.magnitude / 130);
            for (var turn = 1; turn <= turns; turn++)
                bent.Add(from + way * ((float)turn / (turns + 1)) + new Vector2(-way.y, way.x).normalized * random.Next(-16, 17));
            bent.Add(places[i]);
        }
        return GroundFrame.Smooth([.. bent], closed: false);
    }

    private static void PaintPebbles(SKCanvas canvas, SKPath road, GroundStyle style, Random random)
    {
        using var measure = new SKPathMeasure(road);
        using var paint = new SKPaint { IsAntialias = true };
        for (var at = 60f; at < measure.Length - 60; at += 45 + random.Next(90))
        {
            if (!measure.GetPositionAndTangent(at, out var place, out var along)) continue;
            var side = (random.Next(2) * 2 - 1) * (Width * 0.3f + random.NextSingle() * Width * 0.35f);
            var size = 4 + 5 * random.NextSingle();
            paint.Color = style.pathEdge.ToSkia(0.8f);
            canvas.DrawOval(place.X - along.Y * side, place.Y + along.X * side, size * 1.3f, size * 0.8f, paint);
        }
    }
}
