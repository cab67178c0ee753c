using Stage.Input;

namespace Stage.Windows.Components;

/// <summary>Shows a tip while the mouse hovers over this part or a finger holds it.</summary>
public abstract class TipSourceComponent : WindowComponent
{
    /// <summary>Seconds until the tip appears, so that it doesn't flash up while the mouse just passes.</summary>
    private const float TipDelay = 0.4f;

    private TipWindow? tip;
    private float? pointedAtFor;

    public override bool takesPointer => true;

    public override void OnPointerEntered(PointerEvent move) => pointedAtFor = 0;

    public override void OnPointerExited(PointerEvent move) => HideTip();

    /// <summary>Shows the tip at once, because fingers can't hover.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        tip ??= ShowTip();
        return true;
    }

    public override void OnPointerUp(PointerEvent release) => HideTip();

    public override void OnPointerCancelled(PointerEvent press) => HideTip();

    /// <returns>The tip, or null if there is nothing to explain.</returns>
    protected abstract TipWindow? ShowTip();

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (pointedAtFor == null) return;
        pointedAtFor += elapsed;
        parent?.FindInParents<TipSourceComponent>()?.MakeWay();
        if (LastInputDevice.ofLeader == InputDevice.Gamepad) MakeWay(); // the mouse isn't being used
        else if (pointedAtFor > TipDelay) tip ??= ShowTip();
    }

    private void MakeWay()
    {
        HideTip();
        pointedAtFor = 0;
    }

    private void HideTip()
    {
        tip?.Hide();
        (tip, pointedAtFor) = (null, null);
    }
}
