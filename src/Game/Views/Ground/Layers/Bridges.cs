using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views.Ground.Layers;

/// <summary>Bridges with light planks on two beams and piles, and a handrail on each side.</summary>
internal sealed class Bridges(SKCanvas canvas, MapScenery.Shape bridge, Random random)
{
    private const float PlankWidth = 26, Gap = 1.5f;
    private const float PilesApart = 84;
    private const float Height = 24;

    /// <summary>Bridges wider than this get tracks for carts. Without tracks they would look like floors.</summary>
    private const float Broad = 150;

    private static readonly Color line = Color.Parse("#5b3a25");
    private static readonly Color seam = Color.Parse("#9a7046");
    private static readonly Color shade = Color.Parse("#3b2a24");
    private static readonly Color rail = Color.Parse("#f2dcae");
    private static readonly Color beam = Color.Parse("#a27247");
    private static readonly Color[] woods = [Color.Parse("#d3ab78"), Color.Parse("#caa06c"), Color.Parse("#dab584"), Color.Parse("#cfa673")];

    public static void Paint(SKCanvas canvas, MapScenery.Shape bridge, Random random)
        => new Bridges(canvas, bridge, random).Paint();

    private void Paint()
    {
        using var path = GroundCoordinates.Smooth(bridge.points, closed: false);
        using var measure = new SKPathMeasure(path);
        var (left, right) = (FindPiles(measure, -0.5f), FindPiles(measure, 0.5f));
        PaintShadow(left, right);
        foreach (var pile in left.Concat(right)) PaintPile(pile, -4, Height + 12);
        foreach (var side in (SKPoint[][])[left, right]) PaintBar(side, 5, 19, beam);
        PaintPlanks(measure);
        if (bridge.width > Broad) foreach (var side in (float[])[-0.2f, 0.2f]) PaintTrack(measure, side);
        PaintRail(left);
        PaintRail(right);
    }

    private void PaintShadow(SKPoint[] left, SKPoint[] right)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        using var paint = new SKPaint { IsAntialias = true, Color = shade.WithAlpha(0.38f).ToSkia(), MaskFilter = blur };
        using var path = new SKPathBuilder();
        path.AddPoly([.. left, .. right.Reverse()], true);
        using var deck = path.Detach();
        canvas.Save();
        canvas.Translate(10, Height);
        canvas.DrawPath(deck, paint);
        canvas.Restore();
    }

    /// <summary>Paints the planks. They all have the same length, because uneven ends would make a horizontal bridge look like a fence.</summary>
    private void PaintPlanks(SKPathMeasure measure)
    {
        for (var at = PlankWidth / 2; at < measure.Length; at += PlankWidth)
        {
            var (from, to) = (PlaceAt(measure, at, -0.5f), PlaceAt(measure, at, 0.5f));
            Draw(seam, PlankWidth + Gap);
            Draw(woods[random.Next(woods.Length)], PlankWidth - Gap);

            void Draw(Color color, float width)
            {
                using var pen = HandDrawing.Pen(color, width);
                pen.StrokeCap = SKStrokeCap.Butt;
                canvas.DrawLine(from, to, pen);
            }
        }
    }

    /// <summary>Paints the boards along the bridge for the wheels of carts.</summary>
    private void PaintTrack(SKPathMeasure measure, float side)
    {
        using var drawn = new SKPathBuilder();
        drawn.AddPoly([.. FindPiles(measure, side)], false);
        using var path = drawn.Detach();
        foreach (var (color, width) in ((Color, float)[])[(seam, 30), (rail, 25), (seam, 2)])
        {
            using var pen = HandDrawing.Pen(color, width);
            pen.StrokeCap = SKStrokeCap.Butt;
            canvas.DrawPath(path, pen);
        }
    }

    private SKPoint[] FindPiles(SKPathMeasure measure, float side)
    {
        var gaps = int.Max(1, (int)MathF.Round((measure.Length - PlankWidth) / PilesApart));
        return [.. Enumerable.Range(0, gaps + 1).Select(i => PlaceAt(measure, PlankWidth / 2 + (measure.Length - PlankWidth) * i / gaps, side))];
    }

    /// <param name="side">The position across the bridge, from -0.5 at the left edge to 0.5 at the right one.</param>
    private SKPoint PlaceAt(SKPathMeasure measure, float at, float side)
    {
        measure.GetPositionAndTangent(at, out var middle, out var along);
        return new(middle.X - along.Y * bridge.width * side, middle.Y + along.X * bridge.width * side);
    }

    private void PaintPile(SKPoint position, float top, float bottom)
    {
        using var edge = HandDrawing.Pen(line, 15);
        using var wood = HandDrawing.Pen(beam, 9);
        canvas.DrawLine(position.X, position.Y + top, position.X, position.Y + bottom, edge);
        canvas.DrawLine(position.X, position.Y + top, position.X, position.Y + bottom, wood);
    }

    private void PaintRail(SKPoint[] piles)
    {
        foreach (var pile in piles) PaintPile(pile, -Height, 0);
        PaintBar(piles, -Height, 11, rail);
    }

    /// <summary>Paints a bar along the piles.</summary>
    private void PaintBar(SKPoint[] piles, float lower, float width, Color color)
    {
        using var drawn = new SKPathBuilder();
        drawn.AddPoly([.. piles.Select(pile => new SKPoint(pile.X, pile.Y + lower))], false);
        using var path = drawn.Detach();
        using var edge = HandDrawing.Pen(line, width);
        using var wood = HandDrawing.Pen(color, width - 5);
        canvas.DrawPath(path, edge);
        canvas.DrawPath(path, wood);
    }
}
