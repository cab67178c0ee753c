using Stage.Input;

namespace Stage.Windows.Components;

/// <summary>
/// Something that explains itself with a tip while the mouse rests on it or a finger holds it. It is silent while a part of it explains itself.
/// </summary>
public abstract class TipSourceComponent : WindowComponent
{
    /// <summary>Whoever passes by on the way to something else sees no tip.</summary>
    private const float TipDelay = 0.4f;

    private TipWindow? tip;
    private float? pointedAtFor;

    public override bool takesPointer => true;

    public override void OnPointerEntered(PointerEvent move) => pointedAtFor = 0;

    public override void OnPointerLeft(PointerEvent move) => HideTip();

    /// <summary>Explains the part to a finger that holds it, since fingers can't hover.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        tip ??= ShowTip();
        return true;
    }

    public override void OnPointerUp(PointerEvent release) => HideTip();

    public override void OnPointerCancelled(PointerEvent press) => HideTip();

    /// <returns>None while there is nothing to explain.</returns>
    protected abstract TipWindow? ShowTip();

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (pointedAtFor == null) return;
        pointedAtFor += elapsed;
        parent?.FindUp<TipSourceComponent>()?.MakeWay();
        if (LastDevice.ofLeader == InputDevice.Gamepad) MakeWay(); // the mouse only lies there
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
