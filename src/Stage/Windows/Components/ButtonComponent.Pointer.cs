using KX.Engine;

namespace Stage.Windows.Components;

// Pointer input of a button.
public partial class ButtonComponent
{
    /// <summary>Seconds after which a press counts as long.</summary>
    private const float LongPressTime = 0.5f;

    private float heldFor;

    public event Action? PointerDown;
    public event Action? PointerUp;
    public event Action? PointerEnter;
    public event Action? PointerExit;

    /// <summary>Raised when the button has been held for half a second. If this event has a listener, such a long press isn't a click.</summary>
    public event Action? LongPress;

    internal bool handlesLongPress => LongPress != null;

    /// <summary>Whether the current or last press was long enough to be a long press.</summary>
    protected bool isLongPress => heldFor >= LongPressTime;

    protected bool isDown { get; private set; }
    protected bool isPointedAt { get; private set; }

    public override bool OnPointerDown(PointerEvent press)
    {
        if (press.button != 0) return false;
        if (interactable) (isDown, heldFor) = (true, 0);
        motion.Press();
        PointerDown?.Invoke();
        return true;
    }

    public override void OnPointerUp(PointerEvent release)
    {
        Release();
        PointerUp?.Invoke();
    }

    public override void OnPointerCancelled(PointerEvent press) => Release();

    /// <summary>Handles a click, unless the button is already disappearing or the same press has raised <see cref="LongPress"/>.</summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        if (isVisible && !(handlesLongPress && isLongPress)) OnClick();
        return true;
    }

    public override bool AcceptsPressAfter(Type? last) => isGift;

    public override void OnPointerEntered(PointerEvent move)
    {
        isPointedAt = true;
        if (kind == ButtonKind.Card && interactable) motion.LiftTo(Theme.cardLift); // a brighter colour alone would hardly be visible on parchment
        PointerEnter?.Invoke();
    }

    public override void OnPointerExited(PointerEvent move)
    {
        isPointedAt = false;
        motion.LiftTo(0);
        PointerExit?.Invoke();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!isDown) return;
        var before = heldFor;
        heldFor += Frame.UnscaledDeltaTime;
        if (before < LongPressTime && heldFor >= LongPressTime) LongPress?.Invoke();
    }

    private void Release()
    {
        isDown = false;
        motion.Release();
    }
}
