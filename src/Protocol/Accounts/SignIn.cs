namespace VL2.ServerApi;

/// <summary>The first request of a game: where are the servers?</summary>
public sealed class EntryPointTO : ModelTO
{
    public int api = Constants.API_LEVEL;
    public string? client;
    public int devKey;
    public int sysLang;
    public string? platform;
    public string? market;
    public string? deviceInfo;
}

public sealed class EntryPointResponseTO : ModelTO
{
    /// <summary>The address for usage statistics, which are sent only if the player agrees. Null if the server wants none.</summary>
    public string? statHost;
    public string? authHost;

    /// <summary>The full address of the server, if it supports encryption. Players who have entered only its name also sign in there.</summary>
    public string? safeHost;

    /// <summary>The address of the server's own changes to the content. Null for the original game.</summary>
    public string? dataHost;

    /// <summary>The hash of these changes.</summary>
    public string? dataMark;
}

/// <summary>Asks whether the server is available, and supports this version of the game.</summary>
public sealed class CheckServerTO : ModelTO
{
    public int api = Constants.API_LEVEL;
    public string? client;
    public int versionId;
}

public sealed class CheckServerResponseTO : ModelTO;

/// <summary>A request to sign in.</summary>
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

    /// <summary>Replaces the old password. All others who have signed in as this player then have to do so again.</summary>
    public string? newPassword;

    /// <summary>
    /// Replaces a forgotten password. The server's owner has told it to the player. It works once, and only together with a new password.
    /// </summary>
    public string? word;

    /// <summary>
    /// Whether the player says that they are new on this server. Null from older games, which don't ask: then everybody unknown is new.
    /// </summary>
    public bool? isNewcomer;

    /// <summary>
    /// Whether the new password is shorter than <see cref="Constants.ShortestPassword"/>. Only the game knows that, since passwords are sent as
    /// hashes.
    /// </summary>
    public bool isPasswordShort;

    /// <summary>Whether the player comes back because a move to another machine has failed.</summary>
    public bool comesBack;
    public int devKey;
    public string? guid;

    /// <summary>The address by which the game has found the server, such as "http://192.168.0.5:4670". Null for the player's own server.</summary>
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

/// <summary>What the server answers when the player signs in: who they are, and where to go from here.</summary>
public sealed class AuthResponseTO : ModelTO
{
    public long userId;
    public string? accessId;
    public string? token;
    public string? secureLink;
    public string? gameCenterId;
    public string? googleGamesId;
    public string? huaweiOpenId;
    public string? country;
    public int result;
    public bool isNew;
    public string? httpHost;
    public string? gameHost;
    public int gamePort;
    public string? chatHost;
    public int chatPort;

    public enum AuthResult
    {
        OK = 0,
        KO = 1,
    }
}

/// <summary>The token from a sign-in, which opens the account from then on.</summary>
public sealed class TokenTO : ModelTO
{
    public string? token;
}

/// <summary>The proof that is needed to delete an account.</summary>
public sealed class PasswordTO : ModelTO
{
    /// <summary>Proves that the owner of the account asks. Guests have none.</summary>
    public string? password;

    /// <summary>The secret of a machine, if a guest only leaves that one to somebody else; null to delete the guest on all machines.</summary>
    public string? guid;
}
