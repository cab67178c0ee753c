using Stage.Windows;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>Shows the player one part of another window, and nothing else.</summary>
public sealed class TutorialHighlightScreen : Container
{
    private WindowObject? handler;

    public TutorialHighlightScreen() => isOverlay = letsPointerThrough = true;

    public void OnParametersPass(WindowObject handler) => this.handler = handler;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        Get<TutorialComponent>()!.SetInfo(handler);
    }

    protected override void BuildLayout(Ui ui) => ui.Root(new TutorialComponent());
}
