using System.Security.Cryptography;
using System.Text;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Signs the player in without asking them anything: the server knows them by their device, or by their last sign-in.</summary>
public static class DeviceSignIn
{
    private const string SecretKey = "duid";
    private const int SecretLength = 32;

    /// <summary>
    /// What proves to the server who plays here: random, made at the first start, and never shown or written to a log. Whoever knows it is
    /// this player, so each server that others look after gets another one.
    /// </summary>
    public static string GetDeviceID()
    {
        if (ChosenServer.address is not { } server) return GetSecret();
        return Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(GetSecret()), Encoding.UTF8.GetBytes(MovedServer.GetFirstAddress(server))));
    }

    public static void Authenticate(Action<ResponseData<AuthResponseTO>> callback)
    {
        if (ChosenServer.access is { } access)
        {
            NetworkManager.instance.connector.token = access;
            callback(new(new()));
        }
        else
        {
            NetworkManager.AuthGuest(GetDeviceID(), callback);
        }
    }

    private static string GetSecret()
    {
        if (UsersManager.localProperties.duid is { Length: > 0 } chosen) return chosen;
        if (PlayerPrefs.GetString(SecretKey, null) is { Length: > 0 } known) return known;
        var secret = RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);
        PlayerPrefs.SetString(SecretKey, secret);
        PlayerPrefs.Save(); // the server is about to make a player for it
        return secret;
    }
}
