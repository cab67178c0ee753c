using KX.Content;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>A few words beside what they are about, for as long as somebody looks at it.</summary>
public sealed class WordsWindow : TipWindow
{
    private const float TextWidth = 320;

    private LocalizationKey text;

    public void OnParametersPass(LocalizationKey text) => this.text = text;

    protected override void BuildLayout(Ui ui) => ui.Root(ui.Panel(ui.Text(text).MaxWidth(TextWidth)));
}
