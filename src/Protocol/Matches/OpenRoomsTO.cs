namespace VL2.ServerApi;

/// <summary>All rooms to which everybody can come.</summary>
public sealed class OpenRoomsTO : ModelTO
{
    public RoomTO[] rooms = [];

    public sealed class RoomTO
    {
        /// <summary>By it others come in.</summary>
        public long roomId;
        public string hostName = "";
        public bool hostPremiumFlag;
        public int hostAvatarIndex;
        public int hostAvatarBorderIndex;
        public int mapId;

        /// <summary>So many seats are free.</summary>
        public int freeSeats;
        public int people;
        public bool isPlaying;
    }
}
