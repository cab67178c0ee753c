using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>Shows the player what to press next.</summary>
public sealed class TutorialWaitForClickScreen : Container
{
    private ButtonComponent? component;
    private int iterationIndex;
    private bool isInvitation;
    private Action? onPressed;

    public TutorialWaitForClickScreen() => isOverlay = letsPointerThrough = true;

    /// <param name="iterationIndex">The first of the steps that it shows.</param>
    /// <param name="isInvitation">Whoever presses something else is left alone.</param>
    /// <param name="onPressed">Called when the player has pressed what is shown.</param>
    public void OnParametersPass(ButtonComponent component, int iterationIndex, bool isInvitation = false, Action? onPressed = null)
        => (this.component, this.iterationIndex, this.isInvitation, this.onPressed) = (component, iterationIndex, isInvitation, onPressed);

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        if (component != null) Get<WaitForClickComponent>()!.SetInfo(component, iterationIndex, isInvitation, onPressed);
    }

    protected override void BuildLayout(Ui ui) => ui.Root(new WaitForClickComponent());
}
