using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Campaign;

/// <summary>Shows the player's best time on a map. Hidden if there is no best time.</summary>
internal sealed class BestTimeComponent : WindowComponent
{
    private const float ClockSize = 24;

    private readonly TextComponent time = new() { role = TextRole.Strong, valueFormat = ValueFormat.Seconds };

    public BestTimeComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(new ImageComponent { picture = "icon/clock" }.Size(ClockSize, ClockSize));
        Add(time.Align(Align.Center));
    }

    /// <param name="seconds">The time in seconds; 0 when there is none.</param>
    public void SetTime(long seconds)
    {
        active = seconds > 0;
        time.SetValue(seconds);
    }
}
