/*
 * Connects the start screen's button to the action from OnParametersPass, which has to be called
 * before OnInit reads it.
 */
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI;

/// <summary>What the program opens with.</summary>
public sealed partial class StartScreen : LayoutWindow
{
    private Action? lookAround;

    public void OnParametersPass(Action lookAround) => this.lookAround = lookAround;

    public override void OnInit()
    {
        base.OnInit();
        Get<ButtonComponent>()!.SetCallback(lookAround);
    }
}
