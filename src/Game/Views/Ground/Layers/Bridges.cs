using KX;
using SkiaSharp;

namespace VL2.Views.Ground.Layers;

/// <summary>Planks laid across on piles, with a rope at both sides, so that armies keep dry feet.</summary>
internal sealed class Bridges(SKCanvas canvas, MapScenery.Shape bridge, Random random)
{
    private const float PlankWidth = 20;
    private const float PilesApart = 84;
    private const float Height = 20;

    private static readonly Color line = Color.Parse("#5b3a25");
    private static readonly Color shade = Color.Parse("#3b2a24");
    private static readonly Color rope = Color.Parse("#e8cf9c");
    private static readonly Color[] woods = [Color.Parse("#b08052"), Color.Parse("#a27247"), Color.Parse("#bb8d5e"), Color.Parse("#c49a6a")];

    public static void Paint(SKCanvas canvas, MapScenery.Shape bridge, Random random)
        => new Bridges(canvas, bridge, random).Paint();

    private void Paint()
    {
        using var way = GroundFrame.Smooth(bridge.points, closed: false);
        PaintShadow(way);
        using var measure = new SKPathMeasure(way);
        var (left, right) = (FindPiles(measure, -0.5f), FindPiles(measure, 0.5f));
        foreach (var pile in left.Concat(right)) PaintPile(pile, -4, Height + 12);
        PaintPlanks(measure);
        PaintRope(left);
        PaintRope(right);
    }

    private void PaintShadow(SKPath way)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        using var pen = Hand.Pen(shade, bridge.width, 0.38f);
        (pen.MaskFilter, pen.StrokeCap) = (blur, SKStrokeCap.Butt);
        canvas.Save();
        canvas.Translate(10, Height);
        canvas.DrawPath(way, pen);
        canvas.Restore();
    }

    private void PaintPlanks(SKPathMeasure measure)
    {
        for (var at = PlankWidth / 2; at < measure.Length; at += PlankWidth)
        {
            var (from, to) = (PlaceAt(measure, at, -0.5f - 0.04f * random.NextSingle()), PlaceAt(measure, at, 0.5f + 0.04f * random.NextSingle()));
            Draw(line, PlankWidth + 5, 0, 1);
            Draw(woods[random.Next(woods.Length)], PlankWidth - 3, 0, 1);
            Draw(Color.Parse("#ffe6be"), 4, -4, 0.38f);

            void Draw(Color color, float width, float higher, float alpha)
            {
                using var pen = Hand.Pen(color, width, alpha);
                canvas.DrawLine(from.X, from.Y + higher, to.X, to.Y + higher, pen);
            }
        }
    }

    private SKPoint[] FindPiles(SKPathMeasure measure, float side)
    {
        var gaps = int.Max(1, (int)MathF.Round((measure.Length - PlankWidth) / PilesApart));
        return [.. Enumerable.Range(0, gaps + 1).Select(i => PlaceAt(measure, PlankWidth / 2 + (measure.Length - PlankWidth) * i / gaps, side))];
    }

    /// <param name="side">From -0.5 on the left edge to 0.5 on the right one.</param>
    private SKPoint PlaceAt(SKPathMeasure measure, float at, float side)
    {
        measure.GetPositionAndTangent(at, out var middle, out var along);
        return new(middle.X - along.Y * bridge.width * side, middle.Y + along.X * bridge.width * side);
    }

    private void PaintPile(SKPoint place, float top, float bottom)
    {
        using var edge = Hand.Pen(line, 15);
        using var wood = Hand.Pen(woods[1], 9);
        canvas.DrawLine(place.X, place.Y + top, place.X, place.Y + bottom, edge);
        canvas.DrawLine(place.X, place.Y + top, place.X, place.Y + bottom, wood);
    }

    /// <summary>It hangs through a little from one pile to the next.</summary>
    private void PaintRope(SKPoint[] piles)
    {
        foreach (var pile in piles) PaintPile(pile, -Height, 0);
        using var drawn = new SKPathBuilder();
        drawn.MoveTo(piles[0].X, piles[0].Y - Height);
        foreach (var (from, to) in piles.Zip(piles.Skip(1)))
            drawn.QuadTo((from.X + to.X) / 2, (from.Y + to.Y) / 2 - Height * 0.2f, to.X, to.Y - Height);
        using var path = drawn.Detach();
        using var edge = Hand.Pen(line, 7);
        using var strand = Hand.Pen(rope, 3.5f);
        canvas.DrawPath(path, edge);
        canvas.DrawPath(path, strand);
    }
}
