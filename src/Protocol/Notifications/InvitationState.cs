namespace VL2.ServerApi;

/// <summary>What has become of an invitation.</summary>
public enum InvitationState : byte
{
    /// <summary>They see it.</summary>
    Asked,

    /// <summary>They are in a battle that counts, and will see it afterwards.</summary>
    Fighting,
    Accepted,
    Declined,
    Unanswered,

    /// <summary>Whoever has sent it has changed their mind.</summary>
    Withdrawn,

    /// <summary>They don't have the game open.</summary>
    Away,

    /// <summary>They don't want to be invited, or not again so soon.</summary>
    Refused,

    /// <summary>They have said no to the same person a moment ago.</summary>
    JustDeclined,

    /// <summary>They have asked first, so whoever asks them back comes to them.</summary>
    Mutual,
}
