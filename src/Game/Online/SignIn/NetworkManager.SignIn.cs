using System.Security.Cryptography;
using System.Text;
using KX.Engine;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

// Calls for signing in and out, and for changing the password.
public sealed partial class NetworkManager
{
    private const string M1_SALT_PREFIX = "$m1$";
    private const int LongestSalt = 16;

    /// <summary>Asks a server to prove that it knows one of the player's accounts. No secret is sent.</summary>
    public static void RequestAccountProof(AccountProofRequestTO request, Action<ResponseData<AccountProofTO>> callback)
        => instance.connector.Call(Calls.SignIn.ProveAccount, request, IfSameServer(callback), request.address);

    /// <param name="guid">The player's secret, which identifies them.</param>
    /// <param name="comesBack">Whether the player returns from another machine, to which they had moved or tried to move.</param>
    public static void AuthGuest(string guid, Action<ResponseData<AuthResponseTO>>? callback, bool comesBack = false)
        => Auth(new()
        {
            authType = (byte)AuthTO.AuthType.GUEST, guid = guid, duid = guid, comesBack = comesBack,
            address = ChosenServer.address?.GetLeftPart(UriPartial.Authority),
        }, callback);

    /// <summary>Signs in on a server where players have names and passwords.</summary>
    /// <param name="isNewcomer">Whether the player has confirmed that they are new. Otherwise, the server refuses an unknown name.</param>
    public static void Auth(string email, string password, bool isNewcomer, Action<ResponseData<AuthResponseTO>>? callback)
    {
        email = email.Trim();
        Auth(new()
        {
            authType = (byte)AuthTO.AuthType.EMAIL,
            email = email,
            password = ConvertToClientPassHash(password, email),
            isPasswordShort = password.Length < Constants.MinPasswordLength,
            isNewcomer = isNewcomer,
        }, callback);
    }

    /// <summary>Signs in a player who has forgotten their password. They need a code word from the operator of the server.</summary>
    public static void RecoverAccount(string email, string word, string newPassword, Action<ResponseData<AuthResponseTO>> callback)
    {
        email = email.Trim();
        Auth(new()
        {
            authType = (byte)AuthTO.AuthType.EMAIL,
            email = email,
            word = word.Trim(),
            newPassword = ConvertToClientPassHash(newPassword, email),
            isPasswordShort = newPassword.Length < Constants.MinPasswordLength,
        }, callback);
    }

    /// <summary>Changes the password. All other machines that are signed in as this player have to sign in again.</summary>
    public static void ChangePassword(string password, string newPassword, Action<Error?> callback)
    {
        var name = ChosenServer.userName;
        var resume = instance.signIn.Pause();
        Auth(new()
        {
            authType = (byte)AuthTO.AuthType.EMAIL,
            email = name,
            password = ConvertToClientPassHash(password, name),
            newPassword = ConvertToClientPassHash(newPassword, name),
            isPasswordShort = newPassword.Length < Constants.MinPasswordLength,
            isNewcomer = false, // if the server has lost the account, no new one may be created here
        }, response =>
        {
            if (response.data?.token is { } token) ChosenServer.access = token;
            resume();
            callback(response.error);
        });
    }

    /// <summary>
    /// Makes the player's token invalid on the server. The game has to restart afterwards, because rejected calls then wait forever.
    /// </summary>
    public static void LogOut()
    {
        instance.signIn.Pause();
        Call(Calls.SignIn.LogOut, new TokenTO { token = ChosenServer.access }, callback: null);
    }

    /// <summary>Returns the hash that is sent to the server instead of the password.</summary>
    public static string ConvertToClientPassHash(string password, string email)
    {
        var salt = email.ToLowerInvariant();
        if (salt.Length > LongestSalt) salt = salt[..LongestSalt];
        return $"{M1_SALT_PREFIX}{salt}${Convert.ToBase64String(SHA512.HashData(Encoding.UTF8.GetBytes(password + salt)))}";
    }

    private static void Auth(AuthTO to, Action<ResponseData<AuthResponseTO>>? callback)
    {
        to.client = ProductInfo.VERSION.ToString();
        to.devKey = UsersManager.localProperties.devKey;
        to.platform = Platform;
        instance.connector.Call(Calls.SignIn.Authorize, to, IfSameServer<AuthResponseTO>(response =>
        {
            if (!response.WithError())
            {
                instance.connector.token = response.data?.token;
                UsersManager.context.hostsTo = response.data;
            }
            callback?.Invoke(response);
        }), UsersManager.context.signInHttp);
    }

    /// <summary>
    /// Wraps the callback of a request. If the player has chosen another server before the response arrives, the callback gets an error instead. A
    /// late response could otherwise lead the game back to the previous server.
    /// </summary>
    private static Action<ResponseData<T>> IfSameServer<T>(Action<ResponseData<T>> callback)
    {
        var asked = ChosenServer.address;
        return response => callback(asked == ChosenServer.address ? response
            : new() { error = new() { code = ErrorCode.TIMEOUT, text = "The player has left this server" } });
    }
}
