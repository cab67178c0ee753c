using Server.Accounts;
using Server.Notices;
using Server.Usage;

namespace Server;

/// <summary>The owner of a server, and their settings.</summary>
public sealed class OwnerSettings
{
    /// <summary>Whether the owner plays at this machine, and the server runs inside their game.</summary>
    public bool isHome { get; init; }

    /// <summary>Whether players need a name and a password. Otherwise they sign in as guests.</summary>
    public bool wantsAccounts { get; init; }

    /// <summary>News for all players.</summary>
    public NoticeBoard notices { get; init; } = new();

    /// <summary>The file with the announcement to all connected players, for instance about maintenance.</summary>
    public AnnouncementFile announcement { get; init; } = new();

    /// <summary>Statistics about how people play. Null if the owner doesn't want them: then clients don't send any.</summary>
    public UsageStatisticsLog? statistics { get; init; }

    /// <summary>Players whom the owner doesn't allow to write or talk to others.</summary>
    public ModerationList silenced { get; init; } = new();

    /// <summary>The players who are administrators of this server.</summary>
    public ModerationList administrators { get; init; } = new();

    /// <summary>Players who are banned from this server.</summary>
    public ModerationList removed { get; init; } = new();

    /// <summary>One-time words for players who have forgotten their password.</summary>
    public PasswordResets passwordResets { get; init; } = new();
}
