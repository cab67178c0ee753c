using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.People;

/// <summary>Leads to where somebody is found outside of the game. On their own page players say how they are called there, or take it back.</summary>
internal sealed class SocialButtonsComponent : WindowComponent
{
    private readonly ButtonComponent[] buttons;
    private UserProfile? profile;

    public SocialButtonsComponent()
    {
        layout = new FlowLayout(Theme.smallGap);
        buttons = [.. SocialInfo.all.Select(_ => Add(new ButtonComponent()))];
    }

    public void SetInfo(UserProfile profile)
    {
        this.profile = profile;
        Refresh();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    private void Refresh()
    {
        var isOwn = profile == SocialUtils.player;
        foreach (var (button, info) in buttons.Zip(SocialInfo.all))
        {
            var account = profile?.socials.GetAccountByNetworkId(info.networkId);
            button.active = info.isOpen && (isOwn || account != null);
            button.SetIcon(isOwn ? "icon/brush" : default);
            button.SetValue(account == null ? info.name : $"{info.name}: {account}");
            button.SetCallback(() =>
            {
                if (!isOwn) WebLink.Follow(info.GetURL(account!));
                else if (!OfflineManager.IsOfflineModeWithPopup()) Edit(info, account);
            });
        }
        active = Array.Exists(buttons, button => button.active);
    }

    private static void Edit(SocialInfo info, string? account) => WindowSystem.Show<InputFieldScreen>(screen =>
    {
        screen.OnParametersPass(Localization.Get("Socials|Question", info.name), Localization.Get("Login|Name"), account ?? "");
        screen.SetCallback((text, accept) => Save(info, text.Trim().TrimStart('@'), accept));
        if (account != null) screen.Offer("Socials|Remove", () => Save(info, "", () => screen.Hide()));
    });

    /// <param name="account">The name on the network; empty if nobody shall find the player there any more.</param>
    private static void Save(SocialInfo info, string account, Action accept) => new Claim<ProfileSocialsResponseTO>(source: null)
    {
        request = answer =>
        {
            if (account == "") SocialUtils.player.RemoveSocial(info.networkId, answer);
            else SocialUtils.player.AddSocial(info.networkId, account, answer);
        },
    }.Start(isSaved =>
    {
        if (isSaved) accept();
    });
}

/// <summary>A network on which people can be found.</summary>
/// <param name="name">The network's name, which is the same in all languages.</param>
/// <param name="accountUrl">The key of a text with the address of somebody's page there, in which their name has a place. Where the text is empty,
/// there is nothing to see of that network.</param>
internal sealed record SocialInfo(SocialNetwork network, string name, LocalizationKey accountUrl)
{
    public static readonly SocialInfo[] all =
    [
        new(SocialNetwork.Discord, "Discord", "Links|DISCORD|Person"), new(SocialNetwork.Telegram, "Telegram", "Links|TELEGRAM|Person"),
    ];

    public int networkId => (int)network;

    public bool isOpen => Localization.Get(accountUrl).Contains("{0}") && WebLink.CanFollow(GetURL("ann"));

    /// <summary>The address of somebody's page. Whatever a server says of somebody, it leads to a page of that network.</summary>
    public string GetURL(string account) => Localization.Get(accountUrl, Uri.EscapeDataString(account));
}
