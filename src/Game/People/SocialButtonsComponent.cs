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

/// <summary>Links to a player's accounts on other platforms. On their own profile, players can add or remove them.</summary>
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
        if (account != null) screen.Offer(Localization.Get("Socials|Remove"), () => Save(info, "", () => screen.Hide()));
    });

    /// <param name="account">The account name; empty to remove it.</param>
    private static void Save(SocialInfo info, string account, Action accept) => new Claim<ProfileSocialsResponseTO>(source: null)
    {
        request = callback =>
        {
            if (account == "") SocialUtils.player.RemoveSocial(info.networkId, callback);
            else SocialUtils.player.AddSocial(info.networkId, account, callback);
        },
    }.Start(isSaved =>
    {
        if (isSaved) accept();
    });
}

/// <summary>A platform on which players can have an account.</summary>
/// <param name="name">The platform's name, which isn't translated.</param>
/// <param name="accountUrl">
/// The key of a text with the web address of an account. In the text, {0} stands for the account name. If the address is invalid, the social network
/// is hidden.
/// </param>
internal sealed record SocialInfo(SocialNetwork network, string name, LocalizationKey accountUrl)
{
    public static readonly SocialInfo[] all =
    [
        new(SocialNetwork.Discord, "Discord", "Links|DISCORD|Person"), new(SocialNetwork.Telegram, "Telegram", "Links|TELEGRAM|Person"),
    ];

    public int networkId => (int)network;

    public bool isOpen => Localization.Get(accountUrl).Contains("{0}") && WebLink.CanFollow(GetURL("ann"));

    /// <summary>Returns the web address of an account. The account name is escaped, so that it can't make the address lead to another site.</summary>
    public string GetURL(string account) => Localization.Get(accountUrl, Uri.EscapeDataString(account));
}
