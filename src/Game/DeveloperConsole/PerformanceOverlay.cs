using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.DeveloperConsole;

/// <summary>
/// An overlay that shows developers the frame rate and the memory use, even while the console is closed. A coloured border briefly warns of an error.
/// </summary>
internal sealed class PerformanceOverlay : LayoutWindow
{
    private const float AlarmDuration = 3, Border = 8;

    private PerformanceMeters meters = null!;
    private float alarm;

    public PerformanceOverlay() => isOverlay = letsPointerThrough = showsAtOnce = true;

    public void OnParametersPass(PerformanceMeters meters) => this.meters = meters;

    public void Warn() => alarm = AlarmDuration;

    protected override void BuildLayout(UiBuilder ui)
        => ui.Root(ui.Row(new MeterComponent(meters.frames), new MeterComponent(meters.memory)).Align(Align.End).Margin(Theme.screenMargin));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        alarm -= Frame.UnscaledDeltaTime;
        if (alarm <= 0 && !meters.areShown) Hide();
    }

    protected override void Draw(Painter painter)
    {
        if (alarm > 0) painter.Stroke(rect, Theme.bad, Border);
    }
}

/// <summary>Draws the measured values as a line chart, with the latest value above.</summary>
internal sealed class MeterComponent : WindowComponent
{
    private readonly PerformanceMeter meter;

    public MeterComponent(PerformanceMeter meter)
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
        painter.Fill(rect, Theme.shade, Theme.slotRadius);
        var inside = rect.Inset(Theme.smallGap);
        painter.Draw(Fonts.Layout(meter.caption, Theme.small), inside.position, Theme.chalk);
        var highest = float.Max(1, meter.values.DefaultIfEmpty().Max());
        var line = meter.values.Select((value, i) => new Vector2(
            inside.xMin + inside.width * i / int.Max(1, meter.values.Count - 1), inside.yMax - inside.height * 0.6f * value / highest));
        painter.Line([.. line], Theme.accent, 2);
    }
}
