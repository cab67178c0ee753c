using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>A bar that fills from the left.</summary>
public class ProgressComponent : WindowComponent, ISurface
{
    private const float Inset = 5;

    /// <summary>The maximum distance between the filling and the edge of the bar, as a share of the bar's height.</summary>
    private const float LowInset = 0.25f;

    private readonly HollowSurface trough = new(Theme.hollow, Theme.slotRadius);
    private BarFillSurface filling = new(Theme.good, Theme.slotRadius - Inset);
    private float from;
    private float target;
    private float passed = float.PositiveInfinity;
    private float duration;
    private Action? onEnd;

    public ProgressComponent()
    {
        box.minimum = new(80, 32);
        label = Add(new LabelComponent { role = TextRole.Gauge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true }.Margin((Theme.smallGap,
            0)));
    }

    private sealed class LabelComponent : TextComponent;

    public override string? description => $"progress {value:0%}";

    /// <summary>The text on the bar, small enough to leave the filling visible above and below.</summary>
    public TextComponent label { get; }

    /// <summary>The progress from 0 to 1.</summary>
    public float value { get; private set; }

    /// <summary>The range of progress that the bar shows, from empty to full.</summary>
    public (float from, float to) part { get; set; } = (0, 1);

    public Color color
    {
        get => filling.color;
        set => filling = filling with { color = value };
    }

    public Color ink => Theme.chalk;
    public Color paleInk => Theme.chalk;

    public void SetValue(float value)
    {
        passed = float.PositiveInfinity;
        this.value = target = Clamp(value);
        End();
    }

    /// <summary>Animates to a value. If another animation is still running, it stops where it is, and its callback is called.</summary>
    public void AnimateTo(float value, Action? onEnd = null, float? duration = null)
    {
        End();
        (from, target, passed) = (this.value, Clamp(value), 0);
        (this.duration, this.onEnd) = (MathF.Max(0.01f, duration ?? Theme.countTime), onEnd);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (passed >= duration) return;
        passed += Frame.UnscaledDeltaTime;
        var left = 1 - MathF.Min(1, passed / duration);
        value = target + (from - target) * left * left;
        if (left == 0) End();
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(trough, rect, Color.white);
        var bar = rect.Inset(MathF.Min(Inset, size.y * LowInset));
        var share = Clamp((value - part.from) / (part.to - part.from));
        if (share <= 0) return;
        painter.PushClip(bar with { width = MathF.Max(bar.height * 0.5f, bar.width * share) }, Theme.slotRadius - Inset);
        painter.Draw(filling, bar, Color.white);
        painter.PopClip();
    }

    private void End()
    {
        var ended = onEnd;
        onEnd = null;
        ended?.Invoke();
    }

    private static float Clamp(float value) => float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
}
