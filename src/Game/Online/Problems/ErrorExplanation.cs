using KX.Content;
using KX.Engine;
using Stage.Texts;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>How an error is explained to the player.</summary>
internal sealed record ErrorExplanation(PictureId picture, LocalizationKey title, LocalizationKey text, params object?[] parameters)
{
    /// <summary>The key of errors in reading or writing stored data.</summary>
    public const string CantSave = nameof(ErrorKey.CantSave);

    /// <summary>The key of the error that the data on this machine was written by a newer version of the game.</summary>
    public const string NewerVersion = "Newer";

    /// <summary>The key of the error that the player's own changes to the game contain a mistake.</summary>
    public const string Content = "Content";

    /// <summary>The key of the error that the identity of the server can't be verified.</summary>
    public const string NotTrusted = "NotTrusted";

    /// <summary>A message from the operators of the server; null if there is none.</summary>
    public string? message { get; private init; }

    /// <summary>Whether the player can continue without the server.</summary>
    public bool canContinue { get; private init; } = true;

    /// <summary>Seconds until the problem is over; 0 if unknown.</summary>
    public float secondsLeft { get; private init; }

    /// <summary>Whether the problem is over as soon as the server saves something.</summary>
    public bool isAboutSaving { get; private init; }

    /// <summary>The address of a web page where the player can get another version of the game; null if there is none.</summary>
    public string? page { get; private init; }

    /// <summary>Technical details of the error, which the player can copy and send; null if there are none.</summary>
    public string? details { get; private init; }

    public static ErrorExplanation Of(Error error) => error.code switch
    {
        ErrorCode.MAINTENANCE => OfMaintenance(JSON.Deserialize<MaintenanceData>(error.obj) ?? new()),
        ErrorCode.NEED_CLIENT_UPGRADE => new("icon/clock", "Problem|Update", "Problem|UpdateText", error.text, $"{ProductInfo.Release}")
        {
            page = error.obj,
        },
        ErrorCode.BANNED when error.obj is { Length: > 0 } reason
            => new("icon/lock", "Errors|BANNED", "Problem|BannedReason", reason) { canContinue = false },
        ErrorCode.BANNED => new("icon/lock", "Errors|BANNED", "Problem|BannedText") { canContinue = false },
        _ when error.key == NotTrusted
            => OfNoResponse() with { picture = "icon/lock", title = "Problem|NotTrusted", text = "Errors|NotTrusted", details = Describe(error) },
        var code when code.IsNoResponse() || code is ErrorCode.NOT_AVAILABLE or ErrorCode.NO_CACHE
            => AnnouncedMaintenance.Find() is { } maintenance ? OfMaintenance(maintenance) : OfNoResponse(),
        _ when error.key == CantSave
            => new("icon/warning", "Problem|CantSave", "Problem|CantSaveText") { isAboutSaving = true, details = Describe(error) },
        _ when error.key == Content => new("icon/warning", "Problem|Content", "Problem|ContentText", error.text?.Split('\n')[0])
        {
            details = Describe(error),
        },
        _ when error.key == NewerVersion => new("icon/warning", "Problem|Newer", "Problem|NewerText")
        {
            canContinue = false, page = Localization.Get("Links|GAME"),
        },
        _ => new("icon/error", "Problem|Error", "Problem|ErrorText") { details = Describe(error) },
    };

    /// <summary>
    /// Returns the problem for a server that doesn't answer. If this machine knows no player on the server, the address may be wrong.
    /// </summary>
    private static ErrorExplanation OfNoResponse() => ChosenServer.address is { } address && !ResponseCache.Has(address)
        ? new("icon/warning", "Problem|NoServer", "Problem|NobodyThereText", ChosenServer.Describe(address)) { canContinue = false }
        : new("icon/warning", "Problem|NoServer", "Problem|NoServerText");

    private static string Describe(Error error) => $"Velmora {ProductInfo.Release}: {error}";

    private static ErrorExplanation OfMaintenance(MaintenanceData data)
        => new("waiting/broom", "Problem|Maintenance", data.maintenanceMessageKey is { Length: > 0 } key ? key : "Problem|MaintenanceText")
        {
            message = data.messages?.GetValueOrDefault(Localization.language) ?? (data.maintenanceMessage is { Length: > 0 } text ? text : null),
            secondsLeft = data.maintenanceTime,
        };
}
