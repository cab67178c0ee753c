using System.Text;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// The server that stores the player's progress: the one that comes with the game, or another one that the player has chosen. The choice applies only
/// to this machine. Unlike the settings, it isn't copied to the player's other machines.
/// </summary>
public static class ChosenServer
{
    /// <summary>The name of the home server in stored data. No other server can have this name as its address.</summary>
    public const string OwnName = "here";

    private const string AddressKey = "Server.Address", AccessKey = "VL2.Auth.AccessId", NameKey = "Server.Name", LastKey = "Server.Last";

    /// <summary>The beginning of the keys for the player's name and token on servers that they have left.</summary>
    private const string LeftKey = "Server.Left.", LeftNameKey = LeftKey + "Name.", LeftAccessKey = LeftKey + "Access.";

    /// <summary>The server that comes with the game; null in a program that has no server.</summary>
    public static IEmbeddedServer? own { get; set; }

    /// <summary>
    /// The address of the server; null for the one that comes with the game. A player who returns to a server is still signed in there, unless
    /// they have logged out on any server since.
    /// </summary>
    public static Uri? address
    {
        get => Read(PlayerPrefs.GetString(AddressKey, ""));
        set
        {
            if (address is { } left)
            {
                PlayerPrefs.SetString(LeftNameKey + left, userName);
                PlayerPrefs.SetString(LeftAccessKey + left, access);
            }
            PlayerPrefs.SetString(AddressKey, value?.ToString());
            if (value != null && lastAddress is { } last) ServerIdentity.Keep(last);
            if (value != null) PlayerPrefs.SetString(LastKey, value.ToString());
            // The whole address is part of the keys, so that a token for HTTPS is never sent without encryption.
            userName = value == null ? "" : PlayerPrefs.GetString(LeftNameKey + value, "");
            access = value == null ? null : PlayerPrefs.GetString(LeftAccessKey + value, null);
        }
    }

    /// <summary>Whether the player uses the server on their own machine, and it is closed to other players in the network.</summary>
    public static bool isClosedToFriends => address == null && own is { isOpen: false };

    /// <summary>The address of the last server that the player has chosen instead of their own; null if there is none.</summary>
    public static Uri? lastAddress => Read(PlayerPrefs.GetString(LastKey, ""));

    /// <summary>The player's name on a server that asks for a name and a password.</summary>
    public static string userName
    {
        get => PlayerPrefs.GetString(NameKey, "");
        set => PlayerPrefs.SetString(NameKey, value);
    }

    /// <summary>The token for signing in again on a server with names and passwords. The password itself isn't stored.</summary>
    public static string? access
    {
        get => PlayerPrefs.GetString(AccessKey, null);
        set => PlayerPrefs.SetString(AccessKey, value);
    }

    /// <summary>Forgets who has signed in on the current server, so that the next player has to enter a name and a password.</summary>
    public static void ForgetPlayer()
    {
        access = null;
        userName = "";
    }

    /// <summary>Signs the player out on all servers that they have left.</summary>
    public static void SignOutElsewhere() => PlayerPrefs.DeleteByPrefix(LeftAccessKey);

    /// <summary>Whether a preference with this name is about the servers that have been used here, and not about one player.</summary>
    public static bool IsServerKey(string key)
        => key.StartsWith("Server.", StringComparison.Ordinal) && !key.StartsWith(LeftKey, StringComparison.Ordinal);

    /// <summary>
    /// Returns the address as players see it. A host name that mixes ASCII letters with other characters is shown as Punycode, because a fake address
    /// could otherwise look like a known one.
    /// </summary>
    public static string Describe(Uri server)
        => server.Host.Any(char.IsAsciiLetter) && !Ascii.IsValid(server.Host) ? server.Authority.Replace(server.Host, server.IdnHost)
            : server.Authority;

    /// <summary>
    /// Parses an address that the player has typed; null if it is invalid. If it is only a host, the default port of the game's servers is added,
    /// except for servers that the player has used with HTTPS.
    /// </summary>
    public static Uri? ReadWritten(string text)
    {
        if (Read(text) is not { } written) return null;
        var server = ServerIdentity.Secure(written);
        var isNameAlone = Uri.CheckHostName(text.Trim()) != UriHostNameType.Unknown;
        return isNameAlone && server.Scheme == "http" ? new UriBuilder(server) { Port = Constants.DefaultPort }.Uri : server;
    }

    /// <summary>
    /// Parses the address of a server; null if it is invalid. An address without a scheme means http, because servers in the home network use it.
    /// </summary>
    public static Uri? Read(string text)
        => UsersManager.Context.ReadAddress(text.Trim(), usualScheme: "http") is { Authority: not OwnName } address ? address : null;
}
