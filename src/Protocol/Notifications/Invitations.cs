namespace VL2.ServerApi;

/// <summary>Invites the player to a room, to play there or to watch.</summary>
public sealed class NotifyGameRequestTO() : NotifyFriendTO(Chat.Type.OnNotifyGameRequest)
{
    public long roomId;

    /// <summary>Which kind of match it will be.</summary>
    public int matcher;

    /// <summary>Milliseconds in which it can be answered.</summary>
    public int timeLeft;
}

/// <summary>Tells the sender of an invitation what has become of it.</summary>
public sealed class NotifyGameAnswerTO
{
    public long userId;
    public string? name;
    public int avatar;
    public int border;
    public long roomId;
    public InvitationState state;
}

/// <summary>What has become of an invitation.</summary>
public enum InvitationState : byte
{
    /// <summary>The invitation is shown.</summary>
    Asked,

    /// <summary>The invited are in a battle that counts, and will see the question afterwards.</summary>
    Fighting,
    Accepted,
    Declined,
    Unanswered,

    /// <summary>The sender has taken it back.</summary>
    Withdrawn,

    /// <summary>The invited don't have the game open.</summary>
    Away,

    /// <summary>The invited don't want to be asked, or not again so soon.</summary>
    Refused,

    /// <summary>The invited have said no to the same person a moment ago.</summary>
    JustDeclined,

    /// <summary>The other one had already invited the sender, who now joins them instead.</summary>
    Mutual,
}
