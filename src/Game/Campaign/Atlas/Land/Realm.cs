using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Campaign;

/// <summary>What the player has won shines in all its colours within a clean border. The rest of the land lies in a pale haze.</summary>
internal sealed class Realm : Node
{
    private const float Beyond = 6000, Border = 13, Line = 25;

    private static readonly Color haze = LandImage.mist.WithAlpha(0.66f);

    private SKPath area = new(), pale = new();

    /// <summary>The area is its own from then on.</summary>
    public void SetArea(SKPath own)
    {
        area.Dispose();
        pale.Dispose();
        area = own;
        using var rest = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        rest.AddRect(new(-Beyond, -Beyond, Beyond, Beyond));
        rest.AddPath(own);
        pale = rest.Detach();
    }

    protected override void Draw(Painter painter)
    {
        painter.Area(pale, haze);
        painter.Outline(area, Theme.outline, Line);
        painter.Outline(area, Theme.accent, Border);
    }

    protected override void OnDestroyed()
    {
        area.Dispose();
        pale.Dispose();
    }
}
