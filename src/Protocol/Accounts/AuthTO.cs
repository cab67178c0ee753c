namespace VL2.ServerApi;

/// <summary>Who wants to sign in.</summary>
public sealed class AuthTO : ModelTO
{
    public int api = Constants.API_LEVEL;
    public string? client;
    public int versionId;
    public byte authType;
    public string? secureLink;
    public string? duid;
    public string? accessId;
    public string? accessToken;
    public string? email;
    public string? password;

    /// <summary>Takes the place of the other one. Then everybody else who has signed in as this player has to do so again.</summary>
    public string? newPassword;

    /// <summary>
    /// In place of a password that they have forgotten: whoever runs the server has told it to them. It opens once, and only with a new password.
    /// </summary>
    public string? word;

    /// <summary>Whether they say that they are new there. Older games don't ask them, and whoever the server doesn't know is new then.</summary>
    public bool? isNewcomer;

    /// <summary>
    /// The password that is to be kept has fewer letters than <see cref="Constants.ShortestPassword"/>. Only the game knows that: passwords travel
    /// as hashes.
    /// </summary>
    public bool isPasswordShort;

    /// <summary>Another machine has fetched the player from this one, and they never arrived there.</summary>
    public bool comesBack;
    public int devKey;
    public string? guid;

    /// <summary>Where the game has found the server, such as "http://192.168.0.5:4670". None for the player's own.</summary>
    public string? address;
    public int sysLang;
    public string? platform;
    public string? market;
    public string? deviceInfo;
    public string? adId;
    public string? appsFlyerId;
    public string? appmetricaId;
    public string? conversionData;
    public string[]? usedDuids;

    public enum AuthType : byte
    {
        GUEST = 0,
        EMAIL = 1,
        FB = 2,
        VK = 3,
        ACCESS_ID = 4,
        STEAM = 5,
        PSN = 6,
        APPLE = 7,
        SECURE_LINK = 8,
        NSWITCH = 9,
        GOOGLE_GAMES = 10,
        XBOX = 11,
        HUAWEI_APP_GALLERY = 12,
    }
}
