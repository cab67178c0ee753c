using KX.Content;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>Says once more what <see cref="FirstSights"/> has said, to whoever points at its sign.</summary>
public sealed class SightTipWindowType : TipWindow
{
    private const float TextWidth = 320;

    private LocalizationKey text;

    public void OnParametersPass(LocalizationKey text) => this.text = text;

    protected override void BuildLayout(Ui ui) => ui.Root(ui.Panel(ui.Text(text).MaxWidth(TextWidth)));
}
