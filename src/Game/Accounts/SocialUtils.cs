using System.Security.Cryptography;
using KX;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Accounts;

/// <summary>The way to whoever plays, for the whole game.</summary>
public static class SocialUtils
{
    private const string SecretKey = "duid";

    public static LocalSocialPlatform GetActive() => LocalSocialManager.instance.platform;

    /// <summary>
    /// What proves to the server who plays here: random, made at the first start, and never shown or written to a log. Whoever knows it is
    /// this player.
    /// </summary>
    public static string GetDeviceID()
    {
        if (PlayerPrefs.GetString(SecretKey, null) is { Length: > 0 } known) return known;
        var secret = RandomNumberGenerator.GetHexString(32, lowercase: true);
        PlayerPrefs.SetString(SecretKey, secret);
        PlayerPrefs.Save(); // the server is about to make a player for it
        return secret;
    }

    /// <summary>Signs the player in as who has this machine.</summary>
    public static void AuthenticateGuest(Action<ResponseData<AuthResponseTO>> callback) => NetworkManager.AuthGuest(GetDeviceID(), callback);
}
