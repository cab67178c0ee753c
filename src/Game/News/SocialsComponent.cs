using KX.Content;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Popups;

namespace VL2.News;

/// <summary>
/// Leads to where the people of a server meet outside of the game. The addresses are texts that are empty as long as the server has none of its
/// own, and each language can have others. Without any address there is nothing to see.
/// </summary>
internal sealed class SocialsComponent : PanelComponent
{
    /// <summary>The places with their names, which are the same in all languages.</summary>
    private static readonly (LocalizationKey address, string name)[] places =
    [
        ("Links|DISCORD", "Discord"), ("Links|FACEBOOK", "Facebook"), ("Links|TELEGRAM", "Telegram"), ("Links|YOUTUBE", "YouTube"),
        ("Links|TIKTOK", "TikTok"),
    ];

    private readonly ButtonComponent[] buttons;

    /// <summary>Copies the number of a group that has no page, and is found by that.</summary>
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
