using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>A button to leave a window. The back key does the same.</summary>
public class BackButtonComponent : ButtonComponent
{
    public BackButtonComponent()
    {
        SetIcon("icon/back");
        sound = Theme.backSound;
        isEssential = true;
        box.align = Align.Center;
    }

    public BackButtonBehaviour behaviour { get; } = new();

    /// <summary>Creates a cancel button for a dialog. The back key cancels as well.</summary>
    public static BackButtonComponent Cancel()
    {
        var button = new BackButtonComponent().MinWidth(Theme.buttonWidth);
        button.SetIcon(default);
        button.SetText("Common|Cancel");
        return button;
    }

    public override void OnInit()
    {
        base.OnInit();
        AddCallback(SendClick);
        behaviour.callback = DoClick;
    }

    public override bool AcceptsPressAfter(Type? last) => last == GetType();

    public void SendClick() => behaviour.HandleTap(window);

    public void DoClick() => OnClick();

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        behaviour.Step(window);
    }
}
