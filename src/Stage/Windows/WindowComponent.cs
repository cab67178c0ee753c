using Stage.Windows.Components;

namespace Stage.Windows;

/// <summary>A part of a window, such as a text, a button or a list. It can be shown and hidden separately.</summary>
public abstract class WindowComponent : WindowObject
{
    private bool isVanishing;
    private Action? onMoved;

    /// <summary>Whether it has been drawn since it appeared.</summary>
    private bool isSeen;

    /// <summary>Whether the part is visible from the start. If not, code must show it later.</summary>
    public bool showOnStart { get; set; } = true;

    /// <summary>Whether it covers everything below it.</summary>
    public virtual bool isOpaque => false;

    /// <summary>Whether a scroll view may shrink its content to make this part visible without scrolling.</summary>
    public virtual bool staysInView => false;

    /// <summary>Whether it is shown and not disappearing.</summary>
    public bool isVisible => active && !isVanishing;

    public override void OnInit()
    {
        base.OnInit();
        if (!showOnStart) active = false;
    }

    /// <summary>Shows the part. The callback runs when its animation has finished.</summary>
    public virtual void Show(Appearance appearance = Appearance.Animated, Action? onEnd = null)
        => Turn(true, appearance, onEnd);

    /// <summary>Hides the part. When its animation ends, its space is freed and the callback runs.</summary>
    public virtual void Hide(Appearance appearance = Appearance.Animated, Action? onEnd = null)
        => Turn(false, appearance, onEnd);

    /// <summary>
    /// Shows or hides the part with an animation. Can be called in each frame, because it does nothing if the part already is in this state.
    /// </summary>
    public void SetShown(bool isShown)
    {
        if (isShown == isVisible) return;
        if (isShown) Show();
        else Hide();
    }

    /// <summary>Shows or hides it without any movement.</summary>
    public void SetVisible(bool visible) => Turn(visible, Appearance.Immediate, null);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (isVanishing ? motion.alpha <= 0.02f : onMoved != null && motion.isResting) EndMove();
    }

    /// <summary>Called just before drawing, and only for active parts.</summary>
    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        isSeen = true;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        isSeen = false;
    }

    private void Turn(bool visible, Appearance appearance, Action? onEnd)
    {
        var changes = visible != isVisible || appearance == Appearance.Again;
        EndMove(); // completes an earlier animation, so that its callback runs
        if (visible) active = true;
        onMoved = onEnd;
        isVanishing = !visible && active;
        if (changes && visible) motion.Appear();
        else if (!visible) motion.Vanish();
        if (appearance == Appearance.Immediate || !isActiveInTree || !changes || (isVanishing && !isSeen)) EndMove();
    }

    private void EndMove()
    {
        var ended = onMoved;
        onMoved = null;
        if (isVanishing) (isVanishing, active) = (false, false);
        motion.Finish();
        ended?.Invoke();
    }
}
