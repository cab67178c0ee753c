namespace VL2.ServerApi;

/// <summary>Somebody asks the player into a room, to play there or to watch.</summary>
public sealed class NotifyGameRequestTO() : NotifyFriendTO(Chat.Type.OnNotifyGameRequest)
{
    public long roomId;

    /// <summary>Which kind of match it will be.</summary>
    public int matcher;

    /// <summary>Milliseconds in which it can be answered.</summary>
    public int timeLeft;
}

/// <summary>How it stands with an invitation, for whoever has sent it.</summary>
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
    /// <summary>The invited see the question.</summary>
    Asked,

    /// <summary>The invited are in a battle that counts, and will see the question afterwards.</summary>
    Fighting,
    Accepted,
    Declined,
    Unanswered,

    /// <summary>Whoever has sent it has changed their mind.</summary>
    Withdrawn,

    /// <summary>The invited don't have the game open.</summary>
    Away,

    /// <summary>The invited don't want to be asked, or not again so soon.</summary>
    Refused,

    /// <summary>The invited have said no to the same person a moment ago.</summary>
    JustDeclined,

    /// <summary>The invited have asked first, so whoever asks them back comes to them.</summary>
    Mutual,
}
