using KX.Content;
using KX.Engine;
using Stage.Texts;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>What a server's error means to the player.</summary>
internal sealed record Problem(PictureId picture, LocalizationKey title, LocalizationKey text, params object?[] parameters)
{
    /// <summary>The key of errors that come from the disk or the folder of a server.</summary>
    public const string CantSave = nameof(ErrorKey.CantSave);

    /// <summary>The key if this version of the game is too old for what was saved on this machine.</summary>
    public const string Newer = "Newer";

    /// <summary>The key if the player's own server finds a mistake in what they have changed of the game.</summary>
    public const string Content = "Content";

    /// <summary>The key if nobody can be sure that the server is the right one.</summary>
    public const string NotTrusted = "NotTrusted";

    /// <summary>What the people at the server say themselves about the problem.</summary>
    public string? message { get; private init; }

    /// <summary>Whether the player can do without the server meanwhile.</summary>
    public bool canPlayOn { get; private init; } = true;

    /// <summary>Seconds until the problem is over; 0 if nobody knows.</summary>
    public float secondsLeft { get; private init; }

    /// <summary>Whether the problem is over as soon as the server saves something.</summary>
    public bool isAboutSaving { get; private init; }

    /// <summary>A page with the version of the game that is missing, if anybody has named one.</summary>
    public string? page { get; private init; }

    /// <summary>Details for whoever can mend the problem.</summary>
    public string? details { get; private init; }

    public static Problem Of(Error error) => error.code switch
    {
        ErrorCode.MAINTENANCE => OfMaintenance(JSON.Deserialize<MaintenanceData>(error.obj) ?? new()),
        ErrorCode.NEED_CLIENT_UPGRADE => new("icon/clock", "Problem|Update", "Problem|UpdateText", error.text, $"{ProductInfo.VERSION}")
        {
            page = error.obj,
        },
        ErrorCode.BANNED when error.obj is { Length: > 0 } reason
            => new("icon/lock", "Errors|BANNED", "Problem|BannedReason", reason) { canPlayOn = false },
        ErrorCode.BANNED => new("icon/lock", "Errors|BANNED", "Problem|BannedText") { canPlayOn = false },
        _ when error.key == NotTrusted
            => OfSilence() with { picture = "icon/lock", title = "Problem|NotTrusted", text = "Errors|NotTrusted", details = Describe(error) },
        var code when code.IsSilence() || code is ErrorCode.NOT_AVAILABLE or ErrorCode.NO_CACHE
            => AnnouncedMaintenance.Find() is { } work ? OfMaintenance(work) : OfSilence(),
        _ when error.key == CantSave
            => new("icon/warning", "Problem|CantSave", "Problem|CantSaveText") { isAboutSaving = true, details = Describe(error) },
        _ when error.key == Content => new("icon/warning", "Problem|Content", "Problem|ContentText", error.text?.Split('\n')[0])
        {
            details = Describe(error),
        },
        _ when error.key == Newer => new("icon/warning", "Problem|Newer", "Problem|NewerText")
        {
            canPlayOn = false, page = Localization.Get("Links|GAME"),
        },
        _ => new("icon/error", "Problem|Error", "Problem|ErrorText") { details = Describe(error) },
    };

    /// <summary>The problem when nobody answers. Whoever comes for the first time has perhaps written the address wrong.</summary>
    private static Problem OfSilence() => ChosenServer.address is { } address && !StoredAnswers.Has(address)
        ? new("icon/warning", "Problem|NoServer", "Problem|NobodyThereText", ChosenServer.Describe(address)) { canPlayOn = false }
        : new("icon/warning", "Problem|NoServer", "Problem|NoServerText");

    private static string Describe(Error error) => $"Velmora {ProductInfo.VERSION}: {error}";

    private static Problem OfMaintenance(MaintenanceData data)
        => new("waiting/broom", "Problem|Maintenance", data.maintenanceMessageKey is { Length: > 0 } key ? key : "Problem|MaintenanceText")
        {
            message = data.messages?.GetValueOrDefault(Localization.language) ?? (data.maintenanceMessage is { Length: > 0 } text ? text : null),
            secondsLeft = data.maintenanceTime,
        };
}
