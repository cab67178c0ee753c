namespace VL2.ServerApi;

/// <summary>Invites the player to a room, to play there or to watch.</summary>
public sealed class NotifyGameRequestTO() : NotifyFriendTO(Chat.Type.OnNotifyGameRequest)
{
    public long roomId;

    /// <summary>The type of the match to which the player is invited.</summary>
    public int matcher;

    /// <summary>The time in milliseconds in which the invitation can be answered.</summary>
    public int timeLeft;
}

/// <summary>Tells the sender of an invitation what has happened to it.</summary>
public sealed class NotifyGameAnswerTO
{
    public long userId;
    public string? name;
    public int avatar;
    public int border;
    public long roomId;
    public InvitationState state;
}

/// <summary>What has happened to an invitation.</summary>
public enum InvitationState : byte
{
    /// <summary>The invitation waits for an answer.</summary>
    Asked,

    /// <summary>The invited player is in a battle that counts, and will see the invitation afterwards.</summary>
    Fighting,
    Accepted,
    Declined,
    Unanswered,

    /// <summary>The invitation is no longer valid, for example because the sender has withdrawn it.</summary>
    Withdrawn,

    /// <summary>The invited player doesn't have the game open.</summary>
    Away,

    /// <summary>The player can't be invited now, for example because they don't want any invitations.</summary>
    Refused,

    /// <summary>The invited player has declined an invitation from the same person, or to the same room, a moment ago.</summary>
    JustDeclined,

    /// <summary>The invited player had invited the sender first, so the sender joins that player instead.</summary>
    Mutual,
}
