using KX.Content;
using Stage.Input;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>A few words about an element, until the next press or until another one is selected.</summary>
internal sealed class ExplanationWindow : TipWindow
{
    private const float MaxWidth = 320;

    private LocalizationKey text;
    private object?[] parameters = [];

    public void OnParametersPass(LocalizationKey text, object?[] parameters) => (this.text, this.parameters) = (text, parameters);

    public override void OnInit()
    {
        base.OnInit();
        WhileShown(() => WindowSystem.PointerDown += Close, () => WindowSystem.PointerDown -= Close);
    }

    protected override void BuildLayout(Ui ui)
    {
        var words = ui.Text(default).MaxWidth(MaxWidth);
        words.SetText(text, parameters);
        ui.Root(ui.Panel(words));
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (isOnScreen && LastDevice.isSelecting && WindowSystem.Selected != source) Hide();
    }

    private void Close(PointerEvent press) => Hide();
}
