namespace VL2.ServerApi;

public sealed class FriendListTO : ModelTO
{
    public FriendItem[]? list;

    /// <summary>Another user, for example a friend or a search result.</summary>
    public sealed class FriendItem : UserInfoSocialBaseTO
    {
        public bool canBeInvited;
        public byte listType;

        /// <summary>A <see cref="FriendConnection"/>.</summary>
        public byte connectionType;

        /// <summary>An <see cref="OnlineState"/>. The server sends each change of a friend's state.</summary>
        public byte state;

        /// <summary>The id of the room in which the friend waits, if the player can take a seat there; otherwise 0.</summary>
        public long room;
    }
}

/// <summary>Who wants a friendship: the player (A), another user (B), or both.</summary>
public enum FriendConnection : byte
{
    None = 0,
    AtoB = 1,
    BtoA = 2,
    Both = 3,
}

/// <summary>The status of a player, as other players see it.</summary>
public enum OnlineState : byte
{
    Online = 0,
    OnlineAndAway = 1,
    OnlineAndBusy = 2,
    Offline = 3,

    /// <summary>The player is in a match.</summary>
    Playing = 4,
}

/// <summary>Source of a friend entry, one bit per source.</summary>
public enum FriendsListType : byte
{
    Common = 1,
    Steam = 2,
    Facebook = 4,
    PSN = 8,
    Apple = 16,
    Switch = 32,
    XBOX = 64,
    Bots = 128,
}

public sealed class SearchUsersTO : ModelTO
{
    public string? search;
}

public sealed class SearchUsersResponseTO : ModelTO
{
    public FriendListTO.FriendItem[]? profiles;
}
