using KX.Content;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Popups;

namespace VL2.News;

/// <summary>
/// Links to a server's communities on other platforms, hidden if it has none. The addresses are localised texts, which are empty by default.
/// </summary>
internal sealed class SocialsComponent : PanelComponent
{
    /// <summary>The text keys of the addresses, with the names of the platforms, which aren't translated.</summary>
    private static readonly (LocalizationKey address, string name)[] places =
    [
        ("Links|DISCORD", "Discord"), ("Links|FACEBOOK", "Facebook"), ("Links|TELEGRAM", "Telegram"), ("Links|YOUTUBE", "YouTube"),
        ("Links|TIKTOK", "TikTok"),
    ];

    private readonly ButtonComponent[] buttons;

    /// <summary>Copies the number of the server's QQ group. Such a group has no web page.</summary>
    private readonly ButtonComponent group = new();

    public SocialsComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 6));
        Add(new TextComponent { role = TextRole.Heading }).SetText("News|Socials");
        var row = Add(new Group { layout = new FlowLayout(Theme.smallGap) });
        buttons = [.. places.Select(place => row.Add(new WebLinkComponent(place.name, place.address))), row.Add(group)];
        group.SetIcon("icon/copy");
        group.SetCallback(CopyNumber);
        Refresh();
    }

    private static string groupNumber => Localization.Get("QQ|GroupNumber");

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    private void Refresh()
    {
        group.SetText(() => $"QQ: {groupNumber}");
        group.active = groupNumber != "";
        active = Array.Exists(buttons, button => button.active);
    }

    private void CopyNumber()
    {
        Clipboard.text = groupNumber;
        Tips.Explain(group, "News|NumberCopied");
    }
}
