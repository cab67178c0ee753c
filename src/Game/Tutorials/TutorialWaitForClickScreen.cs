using Stage.Windows;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>Shows the player what to press next.</summary>
public sealed class TutorialWaitForClickScreen : Container
{
    private WindowObject? component;
    private int iterationIndex;

    public TutorialWaitForClickScreen() => isOverlay = letsPointerThrough = true;

    /// <param name="iterationIndex">The first of the steps that it shows.</param>
    public void OnParametersPass(WindowObject component, int iterationIndex) => (this.component, this.iterationIndex) = (component, iterationIndex);

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        if (component != null) Get<WaitForClickComponent>()!.SetInfo(component, iterationIndex);
    }

    protected override void BuildLayout(Ui ui) => ui.Root(new WaitForClickComponent());
}
