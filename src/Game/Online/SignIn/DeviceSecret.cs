using System.Security.Cryptography;
using System.Text;
using KX;
using KX.Engine;
using VL2.Managers;

namespace VL2.Online;

/// <summary>
/// The secret by which a server recognises the player. Anybody who knows it could play as this player, so it must never be shown or logged, and each
/// server gets a different one.
/// </summary>
public static class DeviceSecret
{
    private const string Key = "duid", FetchedKey = "duid.";
    private const int Length = 32;

    /// <summary>The least length of a secret that servers accept.</summary>
    private const int MinLength = 22;

    /// <summary>
    /// Whether a secret exists, but its file can't be read at the moment. Creating a new secret would be wrong, because servers wouldn't recognise
    /// the player by it.
    /// </summary>
    internal static bool isUnreadable
        => Array.Exists([Key, GetFetchedKey(ChosenServer.address)], key => PlayerPrefs.HasKey(key) && PlayerPrefs.GetString(key, null) == null);

    /// <param name="server">The server; null for the one that comes with the game.</param>
    public static string Get(Uri? server)
    {
        if (Read(GetFetchedKey(server)) is { } fetched) return fetched;
        if (server == null) return GetOwn();
        var name = ServerIdentity.GetFirstAddress(server);
        return Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(GetOwn()), Encoding.UTF8.GetBytes(name)));
    }

    /// <summary>Replaces the secret for the chosen server. After the next sign-in, this machine uses another account on that server.</summary>
    public static void Set(string secret)
    {
        PlayerPrefs.SetString(GetFetchedKey(ChosenServer.address), secret);
        PlayerPrefs.SaveAndWait();
    }

    public static string Make() => RandomNumberGenerator.GetHexString(Length, lowercase: true);

    /// <summary>Whether a preference with this name contains a secret. Without the secret, the player would lose their account.</summary>
    public static bool IsKey(string name) => name.StartsWith(Key, StringComparison.Ordinal);

    /// <summary>
    /// Returns the name of the preference in which <see cref="Set"/> stores the secret for a server. Developers can play as several guests on one
    /// machine, so each guest has a separate preference.
    /// </summary>
    private static string GetFetchedKey(Uri? server)
    {
        var key = FetchedKey + ServerIdentity.GetFirstAddress(server);
        return UsersManager.localProperties.duid is { Length: > 0 } chosen ? $"{key}_{string.Concat(chosen.Where(char.IsAsciiLetterOrDigit))}" : key;
    }

    /// <summary>
    /// Reads a secret; null if there is none or it is damaged. After a disk error, it may be cut off or consist of null characters. No server would
    /// recognise it then.
    /// </summary>
    private static string? Read(string key)
        => PlayerPrefs.GetString(key, null) is { Length: >= MinLength } secret && !secret.Any(char.IsControl) ? secret : null;

    /// <summary>Returns the secret of this machine, from which the secrets for other people's servers are derived.</summary>
    private static string GetOwn()
    {
        if (UsersManager.localProperties.duid is { Length: > 0 } chosen) return chosen;
        if (Read(Key) is { } known) return known;
        if (PlayerPrefs.HasKey(Key)) Log.Error("The secret of this machine is damaged, so the player gets a new account");
        var secret = Make();
        PlayerPrefs.SetString(Key, secret);
        PlayerPrefs.SaveAndWait(); // the server now creates an account for this secret, and the account would be lost without the secret
        return secret;
    }
}
