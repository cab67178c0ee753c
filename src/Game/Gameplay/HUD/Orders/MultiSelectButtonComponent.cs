using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The button for the mode in which a drag on a touch screen selects all of the player's buildings on its way. A tap on the button turns the mode on
/// for one drag, and a long press for all following ones.
/// </summary>
internal sealed class MultiSelectButtonComponent : ButtonComponent
{
    private readonly TouchHandler touch;
    private readonly ImageComponent hold = new() { picture = "icon/lock" };

    public MultiSelectButtonComponent(TouchHandler touch)
    {
        this.touch = touch;
        layout = StackLayout.instance;
        padding = (6, 4, 8, 12);
        skipsNavigation = true;
        SetIcon("icon/multi-select");
        icon.Align(Align.Center, Align.Center);
        Add(hold.Size(24, 24).Margin((0, -8, -12, 0)).Align(Align.End, Align.Start));
        SetCallback(() => touch.SetMultiSelect(!touch.multiSelect));
        LongPress += Hold;
        this.Size(72, 60);
    }

    /// <summary>Checks the mode in each frame, because a tap with three fingers or the end of a drag can also change it.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        SetColor(touch.multiSelect ? Theme.accent : null);
        hold.active = touch.isMultiSelectHeld;
    }

    /// <summary>Keeps the mode switched on. It also shows the explanation, because some players press long to read it.</summary>
    private void Hold()
    {
        touch.SetMultiSelect(true, isHeld: true);
        Tips.Explain(this, "Sign|Gather");
    }
}
