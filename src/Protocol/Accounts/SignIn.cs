namespace VL2.ServerApi;

/// <summary>The first request of a client, which asks for the addresses of the servers.</summary>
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

    /// <summary>
    /// The HTTPS address of the server; null if it has none. The client switches to it if the player has entered only the server's name.
    /// </summary>
    public string? safeHost;

    /// <summary>The address of the server's own changes to the content. Null for the original game.</summary>
    public string? dataHost;

    /// <summary>The hash of the server's own changes to the content.</summary>
    public string? dataMark;
}

/// <summary>Asks whether the server is available.</summary>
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

    /// <summary>Replaces the old password. All other machines that are signed in as this player then have to sign in again.</summary>
    public string? newPassword;

    /// <summary>
    /// A word from the server's owner, for players who have forgotten their password. It works once, and only together with a new password.
    /// </summary>
    public string? word;

    /// <summary>
    /// Whether the player has confirmed that they are new on this server. If it is false, an unknown name doesn't create an account. Null counts as
    /// true.
    /// </summary>
    public bool? isNewcomer;

    /// <summary>
    /// Whether the new password, or the first password of a new account, is shorter than <see cref="Constants.MinPasswordLength"/>. Only the client
    /// can check this, because passwords are sent as hashes.
    /// </summary>
    public bool isPasswordShort;

    /// <summary>Whether the player comes back from another machine, to which they had moved or tried to move.</summary>
    public bool comesBack;
    public int devKey;
    public string? guid;

    /// <summary>
    /// The address by which a guest's client has reached the server, such as "http://192.168.0.5:4670". Null for the player's own server.
    /// </summary>
    public string? address;
    public int sysLang;
    public string? platform;
    public string? market;
    public string? deviceInfo;

    // ids of advertising and tracking services: this game never sends them, and its server ignores them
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

/// <summary>The response to a sign-in: the player's ids, and the addresses for further requests.</summary>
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

/// <summary>The token from a sign-in, which gives access to the account.</summary>
public sealed class TokenTO : ModelTO
{
    public string? token;
}

/// <summary>A request to delete an account.</summary>
public sealed class DeleteAccountTO : ModelTO
{
    /// <summary>The account's password as the client hashes it; null for guests, who have none.</summary>
    public string? password;

    /// <summary>
    /// The secret by which a guest signs in on this machine. The server deletes the account only if no other machine has access to it. Null to delete
    /// the account in any case.
    /// </summary>
    public string? guid;
}
