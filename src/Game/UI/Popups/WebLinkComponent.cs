using KX.Content;
using Stage.Texts;
using Stage.Windows.Components;

namespace VL2.UI.Popups;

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
