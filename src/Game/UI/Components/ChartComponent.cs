using KX.Engine;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.UI.Components;

/// <summary>The frame of a chart, in which the chart grows from left to right.</summary>
public abstract class ChartComponent : WindowComponent
{
    /// <summary>Seconds in which the chart grows to its whole width.</summary>
    private const float Duration = 0.6f;

    private float time;

    public override string? description => "chart";

    protected void Restart() => time = 0;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time += Frame.UnscaledDeltaTime;
    }

    protected sealed override void Draw(Painter painter)
    {
        painter.Fill(rect, Theme.hollow, Theme.slotRadius);
        painter.PushClip(rect, Theme.slotRadius);
        painter.PushClip(rect with { width = size.x * MathF.Min(time / Duration, 1) });
        DrawChart(painter);
        painter.PopClip();
        painter.PopClip();
        painter.Stroke(rect, Theme.outline, Theme.line, Theme.slotRadius);
    }

    protected abstract void DrawChart(Painter painter);
}
