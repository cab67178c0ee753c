namespace VL2.ServerApi;

/// <summary>Asks for the rooms that the player can join.</summary>
public sealed class FindRoomsTO : ModelTO
{
    /// <summary>The hash of the client's rules and records. Rooms with another hash are left out.</summary>
    public string? exact;
}

/// <summary>The rooms that the player can join.</summary>
public sealed class OpenRoomsTO : ModelTO
{
    public RoomTO[] rooms = [];

    public sealed class RoomTO
    {
        /// <summary>The id with which players join the room.</summary>
        public long roomId;
        public string hostName = "";
        public bool hostPremiumFlag;
        public int hostAvatarIndex;
        public int hostAvatarBorderIndex;
        public int mapId;

        /// <summary>How many seats are free for the player who asks, including a seat that is reserved for them.</summary>
        public int freeSeats;
        public int people;
        public bool isPlaying;
    }
}

/// <summary>A map that a player has made.</summary>
public sealed class MapPackTO : ModelTO
{
    /// <summary>The hash of exactly this version of the map.</summary>
    public string? mark;

    /// <summary>The map's file, as Base64 text.</summary>
    [NotTruncated] public string? pack;

    // How the host of a room wants to play on the map.
    public int mode;
    public int winMode;
}

/// <summary>Invites somebody to the player's team. An earlier invitation is withdrawn.</summary>
public sealed class PartnerInviteTO
{
    /// <summary>The invited player; 0 to only withdraw the earlier invitation.</summary>
    public long userId;
}

public sealed class SpectatorInviteTO
{
    public long userId;
}
