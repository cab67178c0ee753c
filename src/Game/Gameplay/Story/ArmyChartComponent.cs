using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Views;

namespace VL2.Gameplay.Story;

/// <summary>Tells the course of a match: how the armies grew and shrank beside each other.</summary>
internal sealed class ArmyChartComponent : WindowComponent
{
    /// <summary>Seconds in which it grows to its whole width.</summary>
    private const float Duration = 0.6f;

    private readonly ArmyChart chart;
    private float time;

    public ArmyChartComponent(PlayedMatch match)
        => chart = new([.. match.players.Select(side => side.army)], [.. match.players.Select(side => side.FindSide().GetPalette()!.uiColor)]);

    public override string? description => "chart";

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time += Frame.UnscaledDeltaTime;
    }

    protected override void Draw(Painter painter)
    {
        var (frame, shown) = (new Rect(0, 0, size.x, size.y), MathF.Min(time / Duration, 1));
        painter.Fill(frame, Theme.hollow, Theme.slotRadius);
        painter.PushClip(frame, Theme.slotRadius);
        painter.PushClip(frame with { width = size.x * shown });
        painter.Draw(chart, frame, Color.white);
        painter.PopClip();
        painter.PopClip();
        painter.Stroke(frame, Theme.outline, Theme.line, Theme.slotRadius);
    }
}
