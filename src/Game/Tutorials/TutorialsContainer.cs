using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>Something that a tutorial tells between two screens. It has one button, which closes it.</summary>
public abstract class TutorialsContainer : Container
{
    private const float Width = 560;

    public override void OnInit()
    {
        base.OnInit();
        Get<ButtonComponent>()!.SetCallback(DoClose);
    }

    public virtual void DoClose() => Hide();

    protected static void BuildNotice(Ui ui, LocalizationKey header, LocalizationKey text, params object?[] parameters)
    {
        var words = ui.Text();
        words.SetText(text, parameters);
        ui.Popup(Width, ui.Text(header, TextRole.Heading), words, ui.NextButton("Common|Ok"));
    }
}
