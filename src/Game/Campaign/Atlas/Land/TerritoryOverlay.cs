using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Campaign;

/// <summary>Outlines the player's part of a campaign's land. A pale haze covers the rest, except around the next map.</summary>
internal sealed class TerritoryOverlay : Node
{
    private const float Beyond = 6000, Border = 13, Line = 25, Haze = 0.66f;

    /// <summary>The number of steps in which the haze gets thinner towards the next map.</summary>
    private const int Steps = 12;
    private const float Brightest = 190, Dimmest = 380;

    /// <summary>How far the thick haze overlaps the thin layers, to avoid a visible gap between them.</summary>
    private const float Seam = 1.4f;

    /// <summary>The layers of haze: a thick one, and thin ones that overlap where the haze fades out around the next map.</summary>
    private readonly List<(SKPath area, Color color)> veils = [];
    private SKPath area = new();
    private Vector2? light;

    /// <summary>Changes the player's area. This node owns the path from then on, and disposes of it.</summary>
    public void SetArea(SKPath own)
    {
        area.Dispose();
        area = own;
        BuildVeils();
    }

    public void SetLight(Vector2? position)
    {
        light = position;
        BuildVeils();
    }

    protected override void Draw(Painter painter)
    {
        foreach (var (veil, color) in veils) painter.Area(veil, color);
        painter.Outline(area, Theme.outline, Line);
        painter.Outline(area, Theme.accent, Border);
    }

    protected override void OnDestroyed()
    {
        area.Dispose();
        Clear();
    }

    private void BuildVeils()
    {
        Clear();
        using var rest = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        rest.AddRect(new(-Beyond, -Beyond, Beyond, Beyond));
        rest.AddPath(area);
        var all = rest.Detach();
        if (light is not { } position)
        {
            veils.Add((all, LandImage.mist.WithAlpha(Haze)));
            return;
        }
        using SKPath far = Circle(position, Dimmest), inner = Circle(position, Dimmest - Seam);
        using var near = all.Op(far, SKPathOp.Intersect);
        veils.Add((all.Op(inner, SKPathOp.Difference), LandImage.mist.WithAlpha(Haze)));
        all.Dispose();
        var thin = LandImage.mist.WithAlpha(1 - MathF.Pow(1 - Haze, 1f / Steps));
        for (var step = 0; step < Steps; step++)
        {
            using var clear = Circle(position, float.Lerp(Brightest, Dimmest, (float)step / Steps));
            veils.Add((near.Op(clear, SKPathOp.Difference), thin));
        }
    }

    private static SKPath Circle(Vector2 middle, float radius)
    {
        using var circle = new SKPathBuilder();
        circle.AddCircle(middle.x, middle.y, radius);
        return circle.Detach();
    }

    private void Clear()
    {
        veils.ForEach(veil => veil.area.Dispose());
        veils.Clear();
    }
}
