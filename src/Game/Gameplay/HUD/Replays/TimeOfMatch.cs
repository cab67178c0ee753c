using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>A moment of a match, in minutes and seconds since its first tick.</summary>
internal sealed class TimeOfMatch : TextComponent
{
    public TimeOfMatch()
    {
        (role, textAlign, valueFormat) = (TextRole.Button, TextAlign.Center, ValueFormat.Seconds);
        this.MinWidth(64).Align(Align.Center);
    }
}
