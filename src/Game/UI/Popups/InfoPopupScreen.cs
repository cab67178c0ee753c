using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;

namespace VL2.UI.Popups;

/// <summary>Explains something with the texts and the picture of an <see cref="InfoPopupSourceInfo"/>.</summary>
public class InfoPopupScreen : Container
{
    private const float Width = 560, PictureSize = 150, SmallPictureSize = 72;

    private InfoPopupSourceInfo info = null!;
    private object?[] textParams = [];
    private TextComponent header = null!, text = null!;
    private ImageComponent image = null!;

    /// <summary>The size of the picture, which is smaller in low windows to leave room for the text.</summary>
    private static float pictureSize => WindowSystem.isScreenLow ? SmallPictureSize : PictureSize;

    /// <summary>The button that closes the window.</summary>
    protected ButtonComponent next { get; set; } = null!;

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

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, image = ui.Image().Size(pictureSize, pictureSize), header = ui.Text(default, TextRole.Heading),
            text = ui.Text().Margin((0, 0, 0, Theme.smallGap)), Buttons(ui));
        ui.Module(new BackgroundCloseable { onlyByKey = isShownOnce });
    }

    /// <summary>Whether the message can't be read again later, so that a press outside must not close it.</summary>
    protected virtual bool isShownOnce => false;

    protected virtual WindowObject Buttons(UiBuilder ui) => next = ui.NextButton();
}

/// <summary>The texts and the picture of an explanation.</summary>
public sealed class InfoPopupSourceInfo : DatabaseItem<InfoPopupSourceInfo>
{
    public LocalizationKey header;
    public LocalizationKey text;
    public LocalizationKey button;
    public PictureId image;
    public bool showCloseButton;
}
