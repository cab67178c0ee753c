using KX;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.DeveloperConsole;

/// <summary>Draws what was measured as a line, with the latest value above it.</summary>
internal sealed class MeterComponent : WindowComponent
{
    private readonly Meter meter;

    public MeterComponent(Meter meter)
    {
        this.meter = meter;
        box.minimum = new(220, 90);
    }

    public override string? description => $"meter \"{meter.caption}\"";

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        active = meter.isShown;
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(new(0, 0, size.x, size.y), Theme.shade, Theme.slotRadius);
        var inside = new Rect(0, 0, size.x, size.y).Inset(Theme.smallGap);
        painter.Draw(Fonts.Layout(meter.caption, Theme.small), inside.position, Theme.chalk);
        var highest = float.Max(1, meter.values.DefaultIfEmpty().Max());
        var line = meter.values.Select((value, i) => new Vector2(
            inside.xMin + inside.width * i / int.Max(1, meter.values.Count - 1), inside.yMax - inside.height * 0.6f * value / highest));
        painter.Line([.. line], Theme.accent, 2);
    }
}
