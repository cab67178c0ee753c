using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;

namespace VL2.UI.Popups;

/// <summary>Asks the player whether they mean it. One of the two answers is told, and only once.</summary>
public sealed class ConfirmationPopupScreen : Container
{
    private const float Width = 560;

    private ConfirmationPopupSourceInfo info = null!;
    private Action onAccept = null!;
    private Action? onCancel;
    private WindowComponent? customContent;
    private TextComponent header = null!, text = null!;
    private ButtonComponent cancel = null!, accept = null!;

    /// <summary>The values for the places in the text.</summary>
    public object?[] textParameters { get; set; } = [];

    /// <summary>Says above the question who is asked, where that could be somebody else.</summary>
    public WindowComponent? asked { get; set; }

    /// <param name="customContent">What stands below the text, mostly an <see cref="IConfirmationPopup"/>.</param>
    public void OnParametersPass(ConfirmationPopupSourceInfo info, Action onAccept, Action? onCancel = null, WindowComponent? customContent = null)
        => (this.info, this.onAccept, this.onCancel, this.customContent) = (info, onAccept, onCancel, customContent);

    /// <summary>Keys begin at the button that says no, so that nobody agrees just by pressing twice.</summary>
    public override WindowObject? GetNavigationDefault() => cancel;

    public override void OnInit()
    {
        base.OnInit();
        header.SetText(info.header);
        text.SetText(info.text, textParameters);
        text.active = !info.text.IsNone();
        SetButton(cancel, info.buttonCancel, info.customCancelIconImage, Cancel);
        SetButton(accept, info.buttonOk, info.customOkIconImage, Accept);
        accept.leadsOn = false; // it decides
        (customContent as IConfirmationPopup)?.SetInfo(accept);
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (info.sendCancelOnHide) TellCancel();
    }

    protected override void BuildLayout(Ui ui)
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

    private void SetButton(ButtonComponent button, LocalizationKey text, PictureId icon, Action press)
    {
        button.SetText(text);
        button.SetIcon(icon);
        button.SetCallback(press);
    }

    private void Accept()
    {
        onCancel = null;
        Hide();
        onAccept();
    }

    private void Cancel()
    {
        TellCancel();
        Hide();
    }

    private void TellCancel()
    {
        var tell = onCancel;
        onCancel = null;
        tell?.Invoke();
    }
}

/// <summary>Something that a question is about, where words aren't enough: a part that stands below them.</summary>
public interface IConfirmationPopup
{
    /// <param name="accept">The button by which people agree. The part can let it say more than its name.</param>
    void SetInfo(ButtonComponent accept);
}

/// <summary>What the player is asked before something is done for good.</summary>
public sealed class ConfirmationPopupSourceInfo : DataAsset
{
    public LocalizationKey header;
    public LocalizationKey text;
    public LocalizationKey buttonOk;
    public LocalizationKey buttonCancel;
    public PictureId customOkIconImage;
    public PictureId customCancelIconImage;

    /// <summary>Whether closing the popup without an answer means no.</summary>
    public bool sendCancelOnHide = true;
}
