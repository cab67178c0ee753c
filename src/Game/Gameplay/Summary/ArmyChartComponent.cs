using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Gameplay.Summary;

/// <summary>A chart of how each side's share of all units changes during a match.</summary>
internal sealed class ArmyChartComponent(PlayedMatch match) : ChartComponent
{
    private readonly ArmyChart chart = new([.. match.players.Select(side => side.army)],
        [.. match.players.Select(side => side.FindSide().GetPalette()!.uiColor)]);

    protected override void DrawChart(Painter painter) => painter.Draw(chart, rect, Color.white);
}

/// <summary>Each side's share of all units, from the start of a match to its end.</summary>
/// <param name="armies">The number of units of each side in each second.</param>
internal sealed record ArmyChart(IReadOnlyList<int>[] armies, Color[] colors) : IDrawing
{
    private const int Steps = 40;

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colors[^1].ToSkia() };
        canvas.DrawRect(0, 0, size.x, size.y, paint);
        for (var side = armies.Length - 2; side >= 0; side--)
        {
            using var edge = FindEdge(side, size);
            using var builder = new SKPathBuilder();
            builder.AddPath(edge);
            builder.LineTo(size.x, size.y + 10);
            builder.LineTo(0, size.y + 10);
            using var area = builder.Detach();
            (paint.IsStroke, paint.Color) = (false, colors[side].ToSkia());
            canvas.DrawPath(area, paint);
            paint.IsStroke = true;
            paint.Color = Theme.outline.ToSkia();
            paint.StrokeWidth = Theme.line;
            canvas.DrawPath(edge, paint);
        }
        Light(canvas, size);
    }

    /// <summary>Adds shading with light from the upper left, as everywhere in the game.</summary>
    private static void Light(SKCanvas canvas, Vector2 size)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(size.x * 0.2f, size.y),
            [SKColors.White.WithAlpha(70), SKColors.White.WithAlpha(0), SKColors.Black.WithAlpha(40)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, size.x, size.y, paint);
    }

    /// <summary>The upper edge of a side's area, which lies on the areas of all sides below it.</summary>
    private SKPath FindEdge(int side, Vector2 size)
    {
        var points = new Vector2[Steps + 1];
        for (var i = 0; i <= Steps; i++)
        {
            var second = (armies[0].Count - 1) * i / Steps;
            float below = armies.Take(side + 1).Sum(army => army[second]), all = armies.Sum(army => army[second]);
            points[i] = new(size.x * i / Steps, size.y * (1 - below / MathF.Max(1, all)));
        }
        return SmoothLine.Through(points, closed: false);
    }
}
