using KX.Content;
using Stage.Texts;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.People;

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
