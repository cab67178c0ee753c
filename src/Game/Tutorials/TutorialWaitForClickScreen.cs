using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>Points at the button that the player should press next.</summary>
public sealed class TutorialWaitForClickScreen : Container
{
    private ButtonComponent? component;
    private int iterationIndex;
    private bool isInvitation;
    private readonly MenuLessonTextComponent words = new();
    private MenuLessonTextPlacement placement = null!;
    private Action? onPressed;
    private MenuLessonText? sign;

    public TutorialWaitForClickScreen() => isOverlay = letsPointerThrough = true;

    public override bool isGuidance => true;

    /// <param name="iterationIndex">The index of the step. It influences the side from which the hand comes.</param>
    /// <param name="isInvitation">Whether the window closes if the player presses something else.</param>
    /// <param name="onPressed">Called when the player has pressed the button.</param>
    /// <param name="sign">The text of the step; null for none.</param>
    public void OnParametersPass(ButtonComponent component, int iterationIndex, bool isInvitation = false, Action? onPressed = null,
        MenuLessonText? sign = null)
        => (this.component, this.iterationIndex, this.isInvitation, this.onPressed, this.sign)
            = (component, iterationIndex, isInvitation, onPressed, sign);

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        words.SetInfo(sign);
        if (component == null) return;
        placement.subject = component;
        Get<WaitForClickComponent>()!.SetInfo(component, iterationIndex, isInvitation, onPressed);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Root(new WaitForClickComponent());
        ui.Root(placement = new MenuLessonTextPlacement(words)).Margin(Theme.gap);
    }
}
