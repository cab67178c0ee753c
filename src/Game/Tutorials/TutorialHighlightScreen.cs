using Stage.Windows;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>Highlights a component of another window.</summary>
public sealed class TutorialHighlightScreen : Container
{
    private WindowObject? handler;
    private float? secondsLeft;

    public TutorialHighlightScreen() => isOverlay = letsPointerThrough = true;

    public override bool isGuidance => true;

    /// <param name="seconds">
    /// Seconds until the highlight disappears; null to keep it. If a time is given, a click or touch anywhere also ends the highlight.
    /// </param>
    public void OnParametersPass(WindowObject handler, float? seconds = null) => (this.handler, secondsLeft) = (handler, seconds);

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        Get<TutorialComponent>()!.SetInfo(handler);
        if (secondsLeft == null) return;
        WindowInput.Select(handler); // so that keys and gamepads can press it
        WindowInput.PointerDown += Leave;
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        WindowInput.PointerDown -= Leave;
    }

    protected override void BuildLayout(UiBuilder ui) => ui.Root(new TutorialComponent());

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (secondsLeft == null || !isOnScreen) return;
        if (state == WindowState.Shown) secondsLeft -= elapsed;
        if (secondsLeft <= 0 || Get<TutorialComponent>()!.isOutOfFocus) Hide();
    }

    private void Leave(PointerEvent press) => Hide();
}
