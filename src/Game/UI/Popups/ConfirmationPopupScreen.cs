using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;

namespace VL2.UI.Popups;

/// <summary>Asks the player for confirmation. At most one of the two callbacks is invoked.</summary>
public sealed class ConfirmationPopupScreen : Container
{
    private const float Width = 560;

    private ConfirmationPopupSourceInfo info = null!;
    private Action onAccept = null!;
    private Action? onCancel;
    private WindowComponent? customContent;
    private TextComponent header = null!, text = null!;
    private ButtonComponent cancel = null!, accept = null!;

    /// <summary>The values for the placeholders in the text.</summary>
    public object?[] textParameters { get; set; } = [];

    /// <summary>A component above the question that shows which of several local players is asked.</summary>
    public WindowComponent? asked { get; set; }

    /// <param name="customContent">A component below the text, usually an <see cref="IConfirmationPopup"/>.</param>
    public void OnParametersPass(ConfirmationPopupSourceInfo info, Action onAccept, Action? onCancel = null, WindowComponent? customContent = null)
        => (this.info, this.onAccept, this.onCancel, this.customContent) = (info, onAccept, onCancel, customContent);

    /// <summary>The cancel button is selected first, so that a double press doesn't confirm.</summary>
    public override WindowObject? GetNavigationDefault() => cancel;

    public override void OnInit()
    {
        base.OnInit();
        header.SetText(info.header);
        text.SetText(info.text, textParameters);
        text.active = !info.text.IsNone();
        SetButton(cancel, info.buttonCancel, info.customCancelIconImage, Cancel);
        SetButton(accept, info.buttonOk, info.customOkIconImage, Accept);
        accept.isHarmless = false; // so that Enter confirms only while this button is selected
        (customContent as IConfirmationPopup)?.SetInfo(accept);
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (info.sendCancelOnHide) CallOnCancel();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width,
        [
            .. asked == null ? [] : new[] { asked },
            header = ui.Text(default, TextRole.Heading), text = ui.Text().Margin((0, 0, 0, Theme.smallGap)),
            .. customContent == null ? [] : new[] { customContent },
            ui.Centered(cancel = ui.Button(), accept = ui.NextButton()),
        ]);
        ui.Module(new BackgroundCloseable());
    }

    private void SetButton(ButtonComponent button, LocalizationKey text, PictureId icon, Action onPress)
    {
        button.SetText(text);
        button.SetIcon(icon);
        button.SetCallback(onPress);
    }

    private void Accept()
    {
        onCancel = null;
        Hide();
        onAccept();
    }

    private void Cancel()
    {
        CallOnCancel();
        Hide();
    }

    private void CallOnCancel()
    {
        var callback = onCancel;
        onCancel = null;
        callback?.Invoke();
    }
}

/// <summary>A component below the text of a confirmation, such as the goods of a purchase.</summary>
public interface IConfirmationPopup
{
    /// <param name="accept">The button to confirm, to which the component can add something, such as a price.</param>
    void SetInfo(ButtonComponent accept);
}

/// <summary>The texts and icons of a confirmation.</summary>
public sealed class ConfirmationPopupSourceInfo : DataAsset
{
    public LocalizationKey header;
    public LocalizationKey text;
    public LocalizationKey buttonOk;
    public LocalizationKey buttonCancel;
    public PictureId customOkIconImage;
    public PictureId customCancelIconImage;

    /// <summary>Whether closing the popup without an answer counts as cancelling.</summary>
    public bool sendCancelOnHide = true;
}
