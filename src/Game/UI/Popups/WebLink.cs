using KX.Content;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI.Popups;

/// <summary>Leads to a page of the web. Others may have written the address, so players see it before it is opened.</summary>
public static class WebLink
{
    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Web|Title", text = "Web|Text", buttonOk = "Web|Open", buttonCancel = "Web|Stay",
    };

    /// <summary>Whether an address is a page of the web. Anything else could start programs.</summary>
    public static bool CanFollow(string? address) => Find(address) != null;

    /// <param name="onOpened">Called when the player goes there.</param>
    public static void Follow(string? address, Action? onOpened = null)
    {
        if (Find(address) is not { } page) return;
        WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.OnParametersPass(question, () =>
            {
                Application.ShowPage(page);
                onOpened?.Invoke();
            });
            popup.textParameters = [page.AbsoluteUri];
        });
    }

    private static Uri? Find(string? address)
        => Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttps || page.Scheme == Uri.UriSchemeHttp) ? page
        : null;
}

/// <summary>A button that leads to a page of the web. Its address is a text, and as long as that names none, there is nothing to see.</summary>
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

    /// <summary>Reads the address anew, since in each language there can be another page.</summary>
    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    private void Refresh() => active = WebLink.CanFollow(Localization.Get(address));
}
