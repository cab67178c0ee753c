using Stage.Input;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>Explains an element, until the next press, another selection or another window. Words and buttons in it can lead on.</summary>
internal sealed class ExplanationWindow : TipWindow
{
    private const float MaxWidth = 320;

    private readonly WindowObject? selected = WindowInput.Selected;
    private WindowComponent content = null!;

    /// <summary>Whether another window has come over the one that is explained, as when a match begins without any press.</summary>
    private bool isCovered => source?.window is { isOverlay: false } explained && explained != WindowSystem.Current;

    public ExplanationWindow() => letsPointerThrough = false;

    public void OnParametersPass(WindowComponent content) => this.content = content.MaxWidth(MaxWidth);

    public override void OnInit()
    {
        base.OnInit();
        WhileShown(() => WindowInput.PointerDown += Close, () => WindowInput.PointerDown -= Close);
        WhileShown(() => WindowInput.LinkPressed += LeadOn, () => WindowInput.LinkPressed -= LeadOn);
    }

    /// <summary>
    /// Goes wherever the explanation leads, when somebody presses the element once more: keys and gamepads don't come to what is in this window.
    /// </summary>
    /// <returns>False if the explanation leads nowhere.</returns>
    public bool GoOn()
        => isOnScreen && LastDevice.isSelecting && FindAllDown<ButtonComponent>().FirstOrDefault(button => button.isWay) is { } way && way.OnClick();

    protected override void BuildLayout(Ui ui) => ui.Root(ui.Panel(content));

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (isOnScreen && (isCovered || (LastDevice.isSelecting && WindowInput.Selected != selected))) Hide();
    }

    private void Close(PointerEvent press)
    {
        if (FindUnder(press) is not (TextLink or ButtonComponent)) Hide();
    }

    private void LeadOn(string target) => Hide();
}
