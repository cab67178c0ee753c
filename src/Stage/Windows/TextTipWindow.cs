using KX.Content;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>A tip with a short text and an optional title.</summary>
public sealed class TextTipWindow : TipWindow
{
    private const float TextWidth = 320;

    private LocalizationKey title, text;

    public void OnParametersPass(LocalizationKey text) => this.text = text;

    /// <param name="title">A heading above the text.</param>
    public void OnParametersPass(LocalizationKey title, LocalizationKey text) => (this.title, this.text) = (title, text);

    protected override void BuildLayout(UiBuilder ui)
    {
        var panel = ui.Panel();
        panel.layout = LineLayout.Column(Theme.smallGap);
        if (!title.IsNone()) panel.Add(ui.Text(title, TextRole.Strong).MaxWidth(TextWidth));
        panel.Add(ui.Text(text).MaxWidth(TextWidth));
        ui.Root(panel);
    }
}
