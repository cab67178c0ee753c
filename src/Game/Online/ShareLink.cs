using System.Globalization;
using System.Text.RegularExpressions;
using KX.Content;
using Stage.Input;

namespace VL2.Online;

/// <summary>
/// A link to something in the game, which players can share in any text: velmora://match/17?on=castle:4670. It can contain the server's address,
/// because every server can have its own match 17.
/// </summary>
/// <param name="id">The id of the linked thing on the server.</param>
/// <param name="server">The address of the server; null for the player's current server.</param>
public sealed partial record ShareLink(LinkTarget target, long id, Uri? server = null)
{
    public const string Scheme = "velmora", OldScheme = "zv";

    public const int Longest = 300;

    /// <summary>Whether the link leads to another server than the player's current one.</summary>
    public bool isForOtherServer => server != null && PublicAddress.ToChoice(server) != ChosenServer.address;

    /// <summary>
    /// Adds the server's public address to a link that the server has created, because the server itself doesn't know this address.
    /// </summary>
    public static string Complete(string link) => Read(link) is { } own ? $"{To(own.target, own.id)}" : "";

    /// <summary>A link to something on the server where the player is.</summary>
    public static ShareLink To(LinkTarget target, long id) => new(target, id, PublicAddress.Find());

    /// <returns>A message about the copied link, for the player.</returns>
    public static LocalizationKey Copy(LinkTarget target, long id) => Copy($"{To(target, id)}");

    /// <inheritdoc cref="Copy(LinkTarget, long)"/>
    public static LocalizationKey Copy(string link)
    {
        Clipboard.text = link;
        return ChosenServer.isClosedToFriends ? "Link|CopiedAtHome" : "Link|Copied";
    }

    /// <summary>Parses a link; null if it is invalid.</summary>
    public static ShareLink? Read(string text)
    {
        text = text.Trim();
        if (text.Length > Longest || Form().Match(text) is not { Success: true } link
            || !long.TryParse(link.Groups["id"].Value, CultureInfo.InvariantCulture, out var id)) return null;
        var target = link.Groups["page"].Success ? Enum.Parse<LinkTarget>(link.Groups["page"].Value, ignoreCase: true) : LinkTarget.Match;
        if (!link.Groups["server"].Success) return new(target, id);
        return ChosenServer.Read(Uri.UnescapeDataString(link.Groups["server"].Value)) is { UserInfo: "" } server
            ? new(target, id, ServerIdentity.Secure(server)) : null;
    }

    /// <summary>Returns the match id from a text that the player has entered: the id in a link to a match, or else all digits of the text.</summary>
    public static string ParseMatchId(string text)
    {
        if (Read(text) is { target: LinkTarget.Match } link) return link.id.ToString(CultureInfo.InvariantCulture);
        var digits = string.Concat(text.Where(char.IsAsciiDigit));
        return long.TryParse(digits, CultureInfo.InvariantCulture, out var matchId) ? matchId.ToString(CultureInfo.InvariantCulture) : digits;
    }

    public override string ToString()
    {
        var link = string.Create(CultureInfo.InvariantCulture, $"{Scheme}://{target.ToString().ToLowerInvariant()}/{id}");
        if (server == null) return link;
        var address = server.Scheme == "http" ? server.Authority + server.AbsolutePath : server.AbsoluteUri; // an address without a scheme means http
        return $"{link}?on={address.TrimEnd('/')}";
    }

    /// <summary>Matches links in the current and the old format. Some systems add a slash before the question mark.</summary>
    [GeneratedRegex(@"^(velmora://(?<page>room|profile|match|invite)/(?<id>[0-9]{1,19})/?(\?on=(?<server>[^\s?&#]+))?|zv://(replay|(?<page>invite))/?\?(?<id>[0-9]{1,19}))$",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Form();
}

/// <summary>The pages that links can open. Links contain these names.</summary>
public enum LinkTarget
{
    Room,
    Profile,
    Match,

    /// <summary>The page of the player who has sent the invitation.</summary>
    Invite,
}
