namespace VL2.Managers.Multiplayer;

// The ways into a match, the states of its preparation, and the reasons why the preparation can end without a match.
public sealed partial class MatchPreparation
{
    public enum JoinMode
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

        /// <summary>The preparation has ended without a match.</summary>
        Left,
    }

    /// <summary>Why the preparation has ended without a match.</summary>
    public enum Reason
    {
        /// <summary>It was the player's own choice.</summary>
        WentBack,

        /// <summary>The game server has refused the search, or hasn't responded.</summary>
        Refused,

        /// <summary>The match server has disconnected this client, or no longer waits for it.</summary>
        SentAway,
        ConnectionLost,

        /// <summary>The match that the player wanted to return to or watch isn't available, usually because it is over.</summary>
        TooLate,

        /// <summary>The match from the player's room can't begin, for example because somebody is missing.</summary>
        CalledOff,

        /// <summary>The friend for the player's team has left, or hasn't come.</summary>
        FriendGone,

        /// <summary>Too many people watch the match already.</summary>
        TooMany,

        /// <summary>The match can't be loaded here, or its map overloads the server.</summary>
        NotLoaded,
    }
}
