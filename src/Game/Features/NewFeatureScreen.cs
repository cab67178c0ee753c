using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Features;

/// <summary>Tells of a part of the game that has just opened.</summary>
public sealed partial class NewFeatureScreen : Container
{
    private InfoPopupSourceInfo info = null!;
    private object?[] textParams = [];

    public void OnParametersPass(InfoPopupSourceInfo info, params object?[] textParams) => (this.info, this.textParams) = (info, textParams);

    public override void OnInit()
    {
        base.OnInit();
        Get<TextComponent>(Tag.Tag1)!.SetText(info.header);
        Get<TextComponent>(Tag.Tag2)!.SetText(info.text, textParams);
        Get<ImageComponent>()!.picture = info.image;
        var button = Get<ButtonComponent>()!;
        button.SetText(info.button);
        button.SetCallback(() => Hide());
        GetModule<BackgroundCloseable>()!.enabled = info.showCloseButton;
    }
}
