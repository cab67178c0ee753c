namespace VL2.ServerApi;

/// <summary>Asks for rooms to which somebody can come.</summary>
public sealed class FindRoomsTO : ModelTO
{
    /// <summary>Names the rules and records of the game. Rooms with others stay out.</summary>
    public string? exact;
}

/// <summary>All rooms to which everybody can come.</summary>
public sealed class OpenRoomsTO : ModelTO
{
    public RoomTO[] rooms = [];

    public sealed class RoomTO
    {
        /// <summary>The number by which others come in.</summary>
        public long roomId;
        public string hostName = "";
        public bool hostPremiumFlag;
        public int hostAvatarIndex;
        public int hostAvatarBorderIndex;
        public int mapId;

        /// <summary>How many seats are free.</summary>
        public int freeSeats;
        public int people;
        public bool isPlaying;
    }
}

/// <summary>A map that a player has made.</summary>
public sealed class MapPackTO : ModelTO
{
    /// <summary>Names exactly this state of it.</summary>
    public string? mark;

    /// <summary>The map's file, as Base64 text.</summary>
    [HoldsData] public string? pack;

    // How the host of a room wants to play there.
    public int mode;
    public int winMode;
}

/// <summary>Somebody shall come into the player's team. Whoever was asked before isn't expected any more.</summary>
public sealed class PartnerInviteTO
{
    /// <summary>0 for nobody.</summary>
    public long userId;
}

public sealed class SpectatorInviteTO
{
    public long userId;
}
