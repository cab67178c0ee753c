using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Popups;

namespace VL2.News;

/// <summary>
/// Leads to the pages on which the people of a server meet outside of the game. Their addresses are texts that are empty as long as the server has
/// none of its own, and in each language there can be others. Without any there is nothing to see.
/// </summary>
internal sealed class SocialsComponent : PanelComponent
{
    /// <summary>Their names are the same in all languages.</summary>
    private static readonly (LocalizationKey address, string name)[] places =
    [
        ("Links|DISCORD", "Discord"), ("Links|FACEBOOK", "Facebook"), ("Links|TELEGRAM", "Telegram"), ("Links|YOUTUBE", "YouTube"),
        ("Links|TIKTOK", "TikTok"),
    ];

    private readonly ButtonComponent[] buttons;

    public SocialsComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 6));
        Add(new TextComponent { role = TextRole.Heading }).SetText("News|Socials");
        var row = Add(new Group { layout = new FlowLayout(Theme.smallGap) });
        buttons = [.. places.Select(place => row.Add(new ButtonComponent()))];
        for (var i = 0; i < places.Length; i++)
        {
            var (address, name) = places[i];
            buttons[i].SetValue(name);
            buttons[i].SetCallback(() => WebLink.Follow(Localization.Get(address)));
        }
        Refresh();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    private void Refresh()
    {
        for (var i = 0; i < places.Length; i++) buttons[i].active = WebLink.CanFollow(Localization.Get(places[i].address));
        active = Array.Exists(buttons, button => button.active);
    }
}
