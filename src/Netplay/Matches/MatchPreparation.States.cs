namespace VL2.Managers.Multiplayer;

// The ways into a match, the states on the way, and the reasons why it can fail.
public sealed partial class MatchPreparation
{
    public enum Way
    {
        /// <summary>The player searches for opponents. If an opponent leaves before the match, the search starts again.</summary>
        Search,

        /// <summary>The player returns to a running match. If that fails, no other match is searched for.</summary>
        Return,

        /// <summary>The player enters a match arranged in a room. Nobody else can replace a missing player.</summary>
        Room,

        /// <summary>The player watches a match of others.</summary>
        Watch,
    }

    public enum State
    {
        /// <summary>Not all players are known yet.</summary>
        Matching,

        /// <summary>All players are known, and loading begins in a moment.</summary>
        Found,
        Loading,
        WaitingForOthers,

        /// <summary>The match runs, and no longer needs this class.</summary>
        Started,

        /// <summary>The player has left before the match.</summary>
        Left,
    }

    /// <summary>Why the player has left before the match.</summary>
    public enum Reason
    {
        /// <summary>It was the player's own choice.</summary>
        WentBack,

        /// <summary>The game server can't host the match, and has given the reason.</summary>
        Refused,

        /// <summary>The match server no longer waits for this client.</summary>
        SentAway,
        LineLost,

        /// <summary>The match that the player wanted to come back to is over.</summary>
        TooLate,

        /// <summary>A player from the room is missing. The other players return to the room.</summary>
        CalledOff,

        /// <summary>The friend for the player's team has left, or hasn't come.</summary>
        FriendGone,

        /// <summary>Too many people watch the match already.</summary>
        TooMany,

        /// <summary>The match can't be loaded here, or on the server.</summary>
        NotLoaded,
    }
}
