using Stage.Windows.Modules;

namespace VL2.UI.Popups;

/// <summary>Explains one thing, as a record says it, until the player presses its button.</summary>
public partial class InfoPopupScreen : Container
{
    private InfoPopupSourceInfo info = null!;
    private object?[] textParams = [];

    public void OnParametersPass(InfoPopupSourceInfo info, params object?[] textParams) => (this.info, this.textParams) = (info, textParams);

    public override void OnInit()
    {
        base.OnInit();
        header.SetText(info.header);
        text.SetText(info.text, textParams);
        image.picture = info.image;
        image.active = !info.image.isEmpty;
        next.SetText(info.button);
        next.SetCallback(() => HideAndEnd());
        GetModule<BackgroundCloseable>()!.enabled = info.showCloseButton;
    }
}
