using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

/// <summary>Explains one thing, as a record says it. Ends when the player presses its button.</summary>
public partial class InfoPopupScreen : Container
{
    private InfoPopupSourceInfo info = null!;
    private object?[] textParams = [];

    public void OnParametersPass(InfoPopupSourceInfo info, params object?[] textParams) => (this.info, this.textParams) = (info, textParams);

    public override void OnInit()
    {
        base.OnInit();
        Get<TextComponent>(Tag.Tag1)!.SetText(info.header);
        Get<TextComponent>(Tag.Tag2)!.SetText(info.text, textParams);
        var image = Get<ImageComponent>()!;
        image.picture = info.image;
        image.active = !info.image.isEmpty;
        var button = Get<ButtonComponent>()!;
        button.SetText(info.button);
        button.SetCallback(() => HideAndEnd());
        GetModule<BackgroundCloseable>()!.enabled = info.showCloseButton;
    }
}
