using Stage.Windows.Components;

namespace Stage.Windows;

/// <summary>A part of a window: a text, a button, a list. It can appear and vanish by itself.</summary>
public abstract class WindowComponent : WindowObject
{
    private bool isVanishing;
    private Action? onMoved;

    /// <summary>Whether a picture has shown it since it came into view.</summary>
    private bool isSeen;

    /// <summary>Whether it is seen when its window opens; otherwise it waits until it is shown.</summary>
    public bool showOnStart { get; set; } = true;

    /// <summary>Whether it fills its place, so that nothing below it is seen.</summary>
    public virtual bool isOpaque => false;

    /// <summary>Whether it has to be seen without scrolling: what scrolls rather gets smaller.</summary>
    public virtual bool staysInView => false;

    /// <summary>Shown and not about to vanish.</summary>
    public bool isVisible => active && !isVanishing;

    public override void OnInit()
    {
        base.OnInit();
        if (!showOnStart) active = false;
    }

    /// <summary>Comes into view. The callback runs once it is there.</summary>
    public virtual void Show(Appearance appearance = Appearance.Animated, Action? onEnd = null)
        => Turn(true, appearance, onEnd);

    /// <summary>
    /// Vanishes and gives its place free: at once if nobody has seen it yet, so that a new page keeps its layout. The callback runs once it is gone.
    /// </summary>
    public virtual void Hide(Appearance appearance = Appearance.Animated, Action? onEnd = null)
        => Turn(false, appearance, onEnd);

    /// <summary>Shows or hides it with a short movement, unless that is done already. For callers that ask in each frame.</summary>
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

    /// <summary>All has moved: what is still there now will be in the picture.</summary>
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
        EndMove(); // whoever waits for an earlier movement learns that it is over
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
        motion.Rest();
        ended?.Invoke();
    }
}
