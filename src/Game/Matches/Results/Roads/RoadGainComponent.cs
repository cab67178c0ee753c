using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>A road on which a match has led the player on: its sign, a bar that fills, and what waits at the end.</summary>
internal abstract class RoadGainComponent : WindowComponent, ICountedUp
{
    protected const float PictureSize = 50;

    private const float Width = 244, BarHeight = 28;

    protected readonly ProgressComponent bar = new();
    protected readonly TextComponent caption = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private bool isTold;

    /// <param name="gained">Written over the bar.</param>
    /// <param name="end">None for a road that only goes on.</param>
    protected RoadGainComponent(WindowComponent sign, int gained, WindowComponent? end)
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(sign.Size(PictureSize, PictureSize).Align(Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 2) }.Grow().Align(Align.Center));
        words.Add(bar.Height(BarHeight));
        words.Add(caption);
        if (end != null) Add(end.Align(Align.Center));
        bar.label.SetValue(gained, "{0:+#;\u2212#}");
        this.Width(Width).Margin((6, 0)).Align(Align.Center);
    }

    public virtual GainLesson? lesson => null;

    /// <summary>The player has come to its end, where something waits.</summary>
    public bool isWalked => target >= 1;

    /// <summary>How full the bar becomes, from 0 to 1.</summary>
    protected abstract float target { get; }

    public void CountUp(bool isCounting)
    {
        if (isTold) return;
        if (isCounting && target > bar.value) bar.AnimateTo(target, End);
        else End();
    }

    /// <summary>The bar is as full as it becomes.</summary>
    protected abstract void Arrive();

    private void End()
    {
        if (isTold) return;
        isTold = true;
        bar.SetValue(target);
        Arrive();
    }
}
