using System.Security.Cryptography;
using System.Text;
using KX;
using KX.Engine;
using VL2.Managers;

namespace VL2.Online;

/// <summary>
/// The secret that proves to a server who plays here: random, made at the first start, and never shown or written to a log. Whoever knows it is this
/// player, so each server that others look after gets another one.
/// </summary>
public static class DeviceSecret
{
    private const string Key = "duid", FetchedKey = "duid.";
    private const int Length = 32;

    /// <summary>The least length of a secret that servers take.</summary>
    private const int LeastLength = 22;

    /// <summary>Whether there is a secret whose file can't be read now. With a new one the player would be a stranger.</summary>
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

    /// <summary>Lets the chosen server know this machine by another secret from now on, as somebody else.</summary>
    public static void Set(string secret)
    {
        PlayerPrefs.SetString(GetFetchedKey(ChosenServer.address), secret);
        PlayerPrefs.SaveAndWait();
    }

    public static string Make() => RandomNumberGenerator.GetHexString(Length, lowercase: true);

    /// <summary>Whether a preference of this name holds a secret. Without it whoever plays here would be lost.</summary>
    public static bool IsKey(string name) => name.StartsWith(Key, StringComparison.Ordinal);

    /// <summary>
    /// The key for the secret of somebody who came from another machine. That has nothing to do with the secret of this one. They came in the place
    /// of one guest, so a developer who is another guest here needs another key.
    /// </summary>
    private static string GetFetchedKey(Uri? server)
    {
        var key = FetchedKey + ServerIdentity.GetFirstAddress(server);
        return UsersManager.localProperties.duid is { Length: > 0 } chosen ? $"{key}_{string.Concat(chosen.Where(char.IsAsciiLetterOrDigit))}" : key;
    }

    /// <summary>Null also for a damaged one, of which the disk has kept a part or nothing but the length: no server knows anybody by it.</summary>
    private static string? Read(string key)
        => PlayerPrefs.GetString(key, null) is { Length: >= LeastLength } secret && !secret.Any(char.IsControl) ? secret : null;

    /// <summary>The secret of this machine, from which those for other servers are made.</summary>
    private static string GetOwn()
    {
        if (UsersManager.localProperties.duid is { Length: > 0 } chosen) return chosen;
        if (Read(Key) is { } known) return known;
        if (PlayerPrefs.HasKey(Key)) Log.Error("The secret of this machine is damaged, so whoever plays here begins anew");
        var secret = Make();
        PlayerPrefs.SetString(Key, secret);
        PlayerPrefs.SaveAndWait(); // the server is about to make a player for it, whom nobody would find again without it
        return secret;
    }
}
