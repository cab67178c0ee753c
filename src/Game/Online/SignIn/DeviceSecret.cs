using System.Security.Cryptography;
using System.Text;
using KX;
using KX.Engine;
using VL2.Managers;

namespace VL2.Online;

/// <summary>
/// The secret by which a server recognises the player. It is random, created at the first start, and never shown or logged. With it, anybody could
/// play as this player, so each server of other people gets a different one.
/// </summary>
public static class DeviceSecret
{
    private const string Key = "duid", FetchedKey = "duid.";
    private const int Length = 32;

    /// <summary>The least length of a secret that servers take.</summary>
    private const int LeastLength = 22;

    /// <summary>Whether there is a secret whose file can't be read at the moment. With a new one, servers wouldn't recognise the player.</summary>
    internal static bool isOutOfReach
        => Array.Exists([Key, GetFetchedKey(ChosenServer.address)], key => PlayerPrefs.HasKey(key) && PlayerPrefs.GetString(key, null) == null);

    /// <param name="server">The server; null for the one that comes with the game.</param>
    public static string Get(Uri? server)
    {
        if (Read(GetFetchedKey(server)) is { } fetched) return fetched;
        if (server == null) return GetOwn();
        var name = ServerIdentity.GetFirstAddress(server);
        return Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(GetOwn()), Encoding.UTF8.GetBytes(name)));
    }

    /// <summary>Replaces this machine's secret on the chosen server, where it then belongs to another player.</summary>
    public static void Set(string secret)
    {
        PlayerPrefs.SetString(GetFetchedKey(ChosenServer.address), secret);
        PlayerPrefs.SaveAndWait();
    }

    public static string Make() => RandomNumberGenerator.GetHexString(Length, lowercase: true);

    /// <summary>Whether a preference with this name contains a secret. Without it, the player would lose their account.</summary>
    public static bool IsKey(string name) => name.StartsWith(Key, StringComparison.Ordinal);

    /// <summary>
    /// The key for the secret of a player who has come from another machine. It is independent of this machine's own secret. The player has replaced
    /// a single guest, so a developer who plays as another guest needs another key.
    /// </summary>
    private static string GetFetchedKey(Uri? server)
    {
        var key = FetchedKey + ServerIdentity.GetFirstAddress(server);
        return UsersManager.localProperties.duid is { Length: > 0 } chosen ? $"{key}_{string.Concat(chosen.Where(char.IsAsciiLetterOrDigit))}" : key;
    }

    /// <summary>Also null for a damaged secret, of which the disk has saved only a part, or only the length: no server would recognise it.</summary>
    private static string? Read(string key)
        => PlayerPrefs.GetString(key, null) is { Length: >= LeastLength } secret && !secret.Any(char.IsControl) ? secret : null;

    /// <summary>The secret of this machine, from which those for other servers are derived.</summary>
    private static string GetOwn()
    {
        if (UsersManager.localProperties.duid is { Length: > 0 } chosen) return chosen;
        if (Read(Key) is { } known) return known;
        if (PlayerPrefs.HasKey(Key)) Log.Error("The secret of this machine is damaged, so whoever plays here begins anew");
        var secret = Make();
        PlayerPrefs.SetString(Key, secret);
        PlayerPrefs.SaveAndWait(); // the server is about to create a player for it, who would be lost without it
        return secret;
    }
}
