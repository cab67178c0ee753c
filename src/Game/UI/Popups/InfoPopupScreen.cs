using KX.Content;
using Stage.Windows.Modules;
using VL2.Database;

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

/// <summary>What a popup says that explains one thing.</summary>
public sealed class InfoPopupSourceInfo : DatabaseItem<InfoPopupSourceInfo>
{
    public LocalizationKey header;
    public LocalizationKey text;
    public LocalizationKey button;
    public PictureId image;
    public bool showCloseButton;
}
