using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

/// <summary>A message box with an icon, a text and a button. The caller is notified when the button is pressed.</summary>
public sealed class InfoScreen : Container
{
    private readonly PictureId error = "icon/error";
    private readonly PictureId warning = "icon/warning";
    private readonly PictureId info = "icon/info";
    private readonly LocalizationKey keyOk = "Common|Ok";
    private ButtonComponent buttonComponent = null!;
    private TextComponent textComponent = null!;
    private ImageComponent imageComponent = null!;

    private bool closeable = true;
    private MessageType messageType;
    private LocalizationKey text;
    private object?[] textParameters = [];
    private string? customText;

    public void OnParametersPass(LocalizationKey text, params object?[] textParameters)
        => OnParametersPass(true, MessageType.None, text, textParameters);

    public void OnParametersPass(MessageType messageType, LocalizationKey text, params object?[] textParameters)
        => OnParametersPass(true, messageType, text, textParameters);

    /// <param name="closeable">Whether the player can close the box. Otherwise the caller must hide it.</param>
    public void OnParametersPass(bool closeable, MessageType messageType, LocalizationKey text, params object?[] textParameters)
    {
        this.closeable = closeable;
        this.messageType = messageType;
        customText = null;
        (this.text, this.textParameters) = (text, textParameters);
    }

    /// <summary>Shows a text without localisation or placeholders.</summary>
    public void OnParametersPass(MessageType messageType, string text, object?[] _)
    {
        closeable = true;
        this.messageType = messageType;
        customText = text;
        this.textParameters = [];
    }

    public override WindowObject GetNavigationDefault() => buttonComponent;

    public override void OnInit()
    {
        base.OnInit();
        buttonComponent.SetText(keyOk);
        buttonComponent.SetCallback(OnYes);
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        if (customText != null) textComponent.SetValue(customText);
        else textComponent.SetText(text, textParameters);
        imageComponent.picture = GetIcon();
        imageComponent.SetVisible(!imageComponent.picture.isEmpty);
        GetModule<BackgroundCloseable>()!.enabled = closeable;
        buttonComponent.SetVisible(closeable);
    }

    /// <summary>Closes the box with Enter even if the player uses the mouse and nothing is selected.</summary>
    public override bool OnKey(Key key, bool repeated)
        => key == Key.Enter && !repeated && WindowInput.Selected == null && buttonComponent.isVisible && buttonComponent.OnClick();

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(640, imageComponent = ui.Image().Size(96, 96), textComponent = ui.Text().Margin((0, 8)),
            buttonComponent = ui.NextButton());
        ui.Module(new BackgroundCloseable());
    }

    private PictureId GetIcon() => messageType switch
    {
        MessageType.Error => error,
        MessageType.Warning => warning,
        MessageType.Info => info,
        _ => default,
    };

    private void OnYes() => HideAndEnd();
}

/// <summary>The type of a message, which determines its icon.</summary>
public enum MessageType : byte { None, Info, Warning, Error }
