namespace VL2.Managers.Multiplayer;

// Which way leads into a match, how far it has come, and why it can end before.
public sealed partial class MatchPreparation
{
    public enum Way
    {
        /// <summary>The player looks for others. If it doesn't come to a match with those who are found, there are more.</summary>
        Search,

        /// <summary>The match has begun before, with this player. So there is no other to look for.</summary>
        Return,

        /// <summary>The people of a room have agreed on this match. Nobody else can take the place of one who is missing.</summary>
        Room,

        /// <summary>The player looks on while others play. But for the question which match that is, it is as for somebody who comes back.</summary>
        Watch,
    }

    public enum State
    {
        /// <summary>Nobody is known yet.</summary>
        Matching,

        /// <summary>Everybody is known, and it will begin in a moment.</summary>
        Found,
        Loading,
        WaitingForOthers,

        /// <summary>The match goes on by itself.</summary>
        Started,

        /// <summary>The player has left, so it won't come to a match.</summary>
        Left,
    }

    /// <summary>Why it hasn't come to a match.</summary>
    public enum Reason
    {
        /// <summary>The player wanted it so.</summary>
        WentBack,

        /// <summary>The game server knows no place for such a match. It has said why.</summary>
        Refused,

        /// <summary>The match server doesn't wait for this client any more.</summary>
        SentAway,
        LineLost,

        /// <summary>The match that the player wanted to come back to is over.</summary>
        TooLate,

        /// <summary>Somebody is missing of those who had agreed on it in a room. There they all are again.</summary>
        CalledOff,

        /// <summary>The friend with whom the player wanted to fight side by side has gone, or hasn't come.</summary>
        FriendGone,

        /// <summary>Too many people watch the match already.</summary>
        TooMany,

        /// <summary>The match can't be built here, or not at the server.</summary>
        NotLoaded,
    }
}
