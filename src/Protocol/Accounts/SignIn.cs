namespace VL2.ServerApi;

/// <summary>The first question of a start: where are the servers?</summary>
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
    /// <summary>Where the game can tell how it is played, if the player agrees. None if nobody wants to know it.</summary>
    public string? statHost;
    public string? authHost;

    /// <summary>The whole address of the server, if the way there is encrypted. Whoever has written only its name signs in there, too.</summary>
    public string? safeHost;

    /// <summary>Where there is what the server's owner has changed of the game. None if all is as everywhere.</summary>
    public string? dataHost;

    /// <summary>Names exactly this state of it.</summary>
    public string? dataMark;
}

/// <summary>Asks whether the server is there and speaks with this version of the game.</summary>
public sealed class CheckServerTO : ModelTO
{
    public int api = Constants.API_LEVEL;
    public string? client;
    public int versionId;
}

public sealed class CheckServerResponseTO : ModelTO;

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

/// <summary>What a sign-in has answered, and what opens an account from then on.</summary>
public sealed class TokenTO : ModelTO
{
    public string? token;
}

/// <summary>What has to be known of somebody who wants to be deleted.</summary>
public sealed class PasswordTO : ModelTO
{
    /// <summary>Shows that it is the owner of an account who asks. Guests have none.</summary>
    public string? password;

    /// <summary>The secret of a machine that a guest leaves to somebody else; null to be deleted also on all others.</summary>
    public string? guid;
}
