using System.Security.Cryptography;
using System.Text;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Signs the player in without asking them anything: the server knows them by their device, or by their last sign-in.</summary>
public static class DeviceSignIn
{
    private const string SecretKey = "duid", FetchedKey = "duid.";
    private const int SecretLength = 32;

    /// <summary>Whether there is a secret whose file can't be read now. With a new one the player would be a stranger.</summary>
    private static bool isOutOfReach
        => Array.Exists([SecretKey, GetFetchedKey(ChosenServer.address)], key => PlayerPrefs.HasKey(key) && PlayerPrefs.GetString(key, null) == null);

    /// <summary>
    /// Whether the game speaks with the server that the player has chosen, and not still with the last one. That must not hear by what they are
    /// known at the next, and least of all at their own.
    /// </summary>
    private static bool isThere => ChosenServer.address is { } chosen
        ? chosen == UsersManager.context.server : UsersManager.context.server is not { IsLoopback: false };

    /// <summary>Whether another machine has fetched the player, and they haven't arrived there: the next sign-in brings them back.</summary>
    public static bool comesBack { get; set; }

    /// <summary>
    /// The secret that proves to the server who plays here: random, made at the first start, and never shown or written to a log. Whoever knows it
    /// is this player, so each server that others look after gets another one.
    /// </summary>
    /// <param name="server">The server; null for the one that comes with the game.</param>
    public static string GetSecret(Uri? server)
    {
        if (PlayerPrefs.GetString(GetFetchedKey(server), null) is { Length: > 0 } fetched) return fetched;
        return server == null ? GetSecret() : Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(GetSecret()),
            Encoding.UTF8.GetBytes(ServerIdentity.GetFirstAddress(server))));
    }

    /// <summary>Lets the chosen server know this machine by another secret from now on, as somebody else.</summary>
    public static void SetSecret(string secret)
    {
        PlayerPrefs.SetString(GetFetchedKey(ChosenServer.address), secret);
        PlayerPrefs.SaveAndWait();
    }

    public static string MakeSecret() => RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);

    /// <summary>Whether a preference of this name holds such a secret. Without it whoever plays here would be lost.</summary>
    public static bool IsSecret(string key) => key.StartsWith(SecretKey, StringComparison.Ordinal);

    public static void Authenticate(Action<ResponseData<AuthResponseTO>> callback)
    {
        if (ChosenServer.access is { } access)
        {
            NetworkManager.instance.connector.token = access;
            callback(new(new()));
        }
        else if (isOutOfReach)
        {
            const string Reason = "The secret that proves who plays can't be read";
            callback(new() { error = new() { code = ErrorCode.INTERNAL_ERROR, key = Problem.CantSave, text = Reason } });
        }
        else if (ChosenServer.address is not { } server) EnterAsGuest(callback);
        else ServerIdentity.Recognize(server, error =>
        {
            if (error != null) callback(new() { error = error });
            else EnterAsGuest(callback);
        });
    }

    /// <summary>Signs the player in, and then asks who they are.</summary>
    public static void Enter(Action<ResponseData<ProfileResponseTO>> callback) => Authenticate(signIn =>
    {
        if (signIn.WithError()) callback(new() { error = signIn.error });
        else NetworkManager.GetProfile(callback, ProfileRequestMask.Full);
    });

    private static void EnterAsGuest(Action<ResponseData<AuthResponseTO>> callback)
    {
        if (!isThere)
        {
            callback(new() { error = new() { code = ErrorCode.TIMEOUT, text = "The player is on their way to another server" } });
            return;
        }
        NetworkManager.AuthGuest(GetSecret(ChosenServer.address), callback, comesBack);
        comesBack = false;
    }

    /// <summary>The key for the secret of somebody who came from another machine. That has nothing to do with the secret of this one.</summary>
    private static string GetFetchedKey(Uri? server) => FetchedKey + (server == null ? ChosenServer.OwnName : ServerIdentity.GetFirstAddress(server));

    private static string GetSecret()
    {
        if (UsersManager.localProperties.duid is { Length: > 0 } chosen) return chosen;
        if (PlayerPrefs.GetString(SecretKey, null) is { Length: > 0 } known) return known;
        var secret = MakeSecret();
        PlayerPrefs.SetString(SecretKey, secret);
        PlayerPrefs.SaveAndWait(); // the server is about to make a player for it, whom nobody would find again without it
        return secret;
    }
}
