using System.Text;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Knows where the player's treasures are kept: by the server that comes with the game, or by another that they have named. The choice belongs to
/// this machine, so it doesn't follow them as the settings do.
/// </summary>
public static class ChosenServer
{
    /// <summary>
    /// The name under which the game remembers what belongs to the server that comes with it. No other server can have this address.
    /// </summary>
    public const string OwnName = "here";

    private const string AddressKey = "Server.Address", AccessKey = "VL2.Auth.AccessId", NameKey = "Server.Name", LastKey = "Server.Last";

    /// <summary>The server that comes with the game; null in a program without one.</summary>
    public static IOwnServer? own { get; set; }

    /// <summary>The address of the server; null for the one that comes with the game.</summary>
    public static Uri? address
    {
        get => Read(PlayerPrefs.GetString(AddressKey, ""));
        set
        {
            PlayerPrefs.SetString(AddressKey, value?.ToString());
            if (value != null && lastAddress is { } last) ServerIdentity.Keep(last);
            if (value != null) PlayerPrefs.SetString(LastKey, value.ToString());
            access = null;
            userName = "";
        }
    }

    /// <summary>Whether the player is on their own server, and nobody else in the network can come there.</summary>
    public static bool isClosedToFriends => address == null && own is { isOpen: false };

    /// <summary>The last server that the player has named. Whoever plays on their own machine meanwhile needn't write it again.</summary>
    public static Uri? lastAddress => Read(PlayerPrefs.GetString(LastKey, ""));

    /// <summary>The name by which a server that asks for a name and a password knows the player.</summary>
    public static string userName
    {
        get => PlayerPrefs.GetString(NameKey, "");
        set => PlayerPrefs.SetString(NameKey, value);
    }

    /// <summary>What opens such a server again. The password itself is not kept.</summary>
    public static string? access
    {
        get => PlayerPrefs.GetString(AccessKey, null);
        set => PlayerPrefs.SetString(AccessKey, value);
    }

    /// <summary>Whether a preference of this name leads the player to those servers on which they have been.</summary>
    public static bool IsWay(string key) => key.StartsWith("Server.", StringComparison.Ordinal);

    /// <summary>
    /// The address as players read it. A letter of another alphabet can look like one in a name that they know, and they would give their password
    /// to a stranger: so where alphabets are mixed, it is written as the network writes it.
    /// </summary>
    public static string Describe(Uri server)
        => server.Host.Any(char.IsAsciiLetter) && !Ascii.IsValid(server.Host) ? server.Authority.Replace(server.Host, server.IdnHost)
            : server.Authority;

    /// <summary>
    /// The address that a player has written; null if it is none. By a name alone they mean the usual port of a server, unless they know an
    /// encrypted one by it.
    /// </summary>
    public static Uri? ReadWritten(string text)
    {
        if (Read(text) is not { } written) return null;
        var server = ServerIdentity.Secure(written);
        var isNameAlone = Uri.CheckHostName(text.Trim()) != UriHostNameType.Unknown;
        return isNameAlone && server.Scheme == "http" ? new UriBuilder(server) { Port = Constants.UsualPort }.Uri : server;
    }

    /// <summary>Reads the address of a server; null if it is none. Whoever writes only a name means a server nearby.</summary>
    public static Uri? Read(string text)
        => UsersManager.Context.ReadAddress(text.Trim(), usualScheme: "http") is { Authority: not OwnName } address ? address : null;
}
