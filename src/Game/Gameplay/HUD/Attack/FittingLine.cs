using KX;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>Parts beside each other, or below each other where there is less than so much width, or less than they need.</summary>
internal sealed class FittingLine(float leastWidth, float gap) : WindowComponent
{
    private readonly LineLayout beside = new(false, gap, Align.Center), below = new(true, 4, Align.Center);

    public override Vector2 Measure(Vector2 available)
    {
        Choose(available.x);
        return base.Measure(available);
    }

    protected override void ArrangeParts()
    {
        Choose(size.x);
        base.ArrangeParts();
    }

    private void Choose(float width)
    {
        layout = beside;
        if (width < leastWidth || base.Measure(new(float.PositiveInfinity, float.PositiveInfinity)).x > width) layout = below;
    }
}
