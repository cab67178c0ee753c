using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>A sheet with all that a match has brought, and advice for who has lost it. Without any of it there is no sheet.</summary>
internal sealed class SpoilsComponent : PanelComponent
{
    private const float HintIcon = 34, LeastWidth = 420;

    private readonly TextComponent waiting = new() { role = TextRole.Body, textAlign = TextAlign.Center };
    private readonly GainsComponent gains = new();
    private readonly Group advice = new() { layout = new LineLayout(false, Theme.smallGap) };

    /// <param name="advice">None for who needs none.</param>
    /// <param name="isAwaited">The server will tell more.</param>
    public SpoilsComponent(string? advice, bool isAwaited)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), (Theme.gap, 12, Theme.gap, 14));
        Add(waiting).SetText("Gain|Counting");
        Add(gains);
        Add(this.advice).Add(new ImageComponent { picture = "icon/info" }.Size(HintIcon, HintIcon).Align(Stage.Windows.Align.Center));
        this.advice.Add(new TextComponent { role = TextRole.Body }.Grow().Align(Stage.Windows.Align.Center)).SetValue(advice);
        (waiting.active, gains.active, this.advice.active) = (isAwaited, false, advice != null);
        active = isAwaited || advice != null;
        this.MinWidth(LeastWidth).Align(Stage.Windows.Align.Center);
    }

    /// <param name="experience">What the player had before the match.</param>
    /// <param name="rating">And what they have now; 0 where that isn't known yet.</param>
    public void Tell(BattleDropTO drop, int experience, int rating)
    {
        if (drop.experience > 0) Begin().AddGain(new LevelComponent(experience, drop.experience));
        Tell(Gains.Of(drop, rating));
        waiting.SetText("Gain|Nothing"); // it was left at once
        waiting.active = !gains.active;
    }

    public void Tell(IEnumerable<Gain> news)
    {
        foreach (var gain in news) Begin().AddGain(new GainComponent(gain));
    }

    /// <summary>The player has no time for it.</summary>
    public void CountAtOnce() => gains.CountAtOnce();

    private GainsComponent Begin()
    {
        active = gains.active = true;
        return gains;
    }
}
