using Stage.Drawing;
using Stage.Windows;
using VL2.Views;

namespace VL2.Learning;

/// <summary>Light behind the medal of a skill. It grows with what is learned.</summary>
/// <param name="focus">The part from whose middle the light comes.</param>
internal sealed class SunburstComponent(WindowObject focus) : WindowComponent
{
    /// <summary>The strength of the light, from 0 to 1.</summary>
    public float strength { get; set; } = 1;

    protected override void Draw(Painter painter)
        => painter.DrawSunburst(new(0, 0, size.x, size.y), focus.placeOnStage.center - placeOnStage.position, strength);
}
