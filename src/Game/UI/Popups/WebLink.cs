using KX.Content;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI.Popups;

/// <summary>Opens a web page. The address may come from other players, so it is shown for confirmation first.</summary>
public static class WebLink
{
    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Web|Title", text = "Web|Text", buttonOk = "Web|Open", buttonCancel = "Web|Stay",
    };

    /// <summary>Whether an address is a web page. Anything else could start programs.</summary>
    public static bool CanFollow(string? address) => Find(address) != null;

    /// <param name="onOpened">Called when the player has confirmed.</param>
    public static void Follow(string? address, Action? onOpened = null)
    {
        if (Find(address) is not { } page) return;
        WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.OnParametersPass(question, () =>
            {
                Application.OpenUrl(page);
                onOpened?.Invoke();
            });
            popup.textParameters = [page.AbsoluteUri];
        });
    }

    private static Uri? Find(string? address)
        => Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttps || page.Scheme == Uri.UriSchemeHttp) ? page
        : null;
}

/// <summary>A button that opens a web page. The address is a localised text. Without a valid address, the button is hidden.</summary>
public sealed class WebLinkComponent : ButtonComponent
{
    private readonly LocalizationKey address;

    public WebLinkComponent(LocalizationKey name, LocalizationKey address)
    {
        this.address = address;
        SetText(name);
        SetCallback(() => WebLink.Follow(Localization.Get(address)));
        Refresh();
    }

    /// <summary>Hides or shows the button, because the address may be missing in some languages.</summary>
    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    private void Refresh() => active = WebLink.CanFollow(Localization.Get(address));
}
