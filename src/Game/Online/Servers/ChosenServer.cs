using System.Text;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// The server that stores the player's progress: the one that comes with the game, or another one that the player has chosen. The choice belongs to
/// this machine, so unlike the settings it isn't copied to others.
/// </summary>
public static class ChosenServer
{
    /// <summary>The name of the game's own server in stored data. No other server can have this address.</summary>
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

    /// <summary>Whether the player is on their own server, and others in the network can't reach it.</summary>
    public static bool isClosedToFriends => address == null && own is { isOpen: false };

    /// <summary>The last server that the player has chosen. If they play on their own machine in between, they needn't type it again.</summary>
    public static Uri? lastAddress => Read(PlayerPrefs.GetString(LastKey, ""));

    /// <summary>The player's name on a server that asks for a name and a password.</summary>
    public static string userName
    {
        get => PlayerPrefs.GetString(NameKey, "");
        set => PlayerPrefs.SetString(NameKey, value);
    }

    /// <summary>The token for signing in on such a server again. The password itself isn't stored.</summary>
    public static string? access
    {
        get => PlayerPrefs.GetString(AccessKey, null);
        set => PlayerPrefs.SetString(AccessKey, value);
    }

    /// <summary>Whether the player needs a preference with this name to get back to the servers that they have used.</summary>
    public static bool IsWay(string key) => key.StartsWith("Server.", StringComparison.Ordinal);

    /// <summary>
    /// The address as it is shown to players. A letter of another alphabet can look like one in a name that they know, and they would give their
    /// password to a stranger. So if alphabets are mixed, the address is shown in its encoded form.
    /// </summary>
    public static string Describe(Uri server)
        => server.Host.Any(char.IsAsciiLetter) && !Ascii.IsValid(server.Host) ? server.Authority.Replace(server.Host, server.IdnHost)
            : server.Authority;

    /// <summary>
    /// Parses an address that the player has typed; null if it is invalid. For a name alone, the usual port of a server is used, unless the player
    /// knows an encrypted server with that name.
    /// </summary>
    public static Uri? ReadWritten(string text)
    {
        if (Read(text) is not { } written) return null;
        var server = ServerIdentity.Secure(written);
        var isNameAlone = Uri.CheckHostName(text.Trim()) != UriHostNameType.Unknown;
        return isNameAlone && server.Scheme == "http" ? new UriBuilder(server) { Port = Constants.UsualPort }.Uri : server;
    }

    /// <summary>Parses the address of a server; null if it is invalid. Without a scheme it means http, as for a server nearby.</summary>
    public static Uri? Read(string text)
        => UsersManager.Context.ReadAddress(text.Trim(), usualScheme: "http") is { Authority: not OwnName } address ? address : null;
}
