namespace VL2.ServerApi;

public sealed class GetRoomsList() : ChatTO(Chat.Type.GetRoomsList);

/// <summary>The private conversations of a player.</summary>
public sealed class RoomsList() : ChatTO(Chat.Type.OnRoomsList)
{
    /// <summary>The most recent conversation first.</summary>
    public Item[]? list;

    /// <summary>The people whom the player has muted, whether they are friends or not.</summary>
    public Item[]? muted;

    [LeavesOutNulls]
    public sealed class Item
    {
        /// <summary>The name of the conversation with this person.</summary>
        public string? room;
        public long userId;
        public string? name;
        public bool premiumFlag;
        public int avatarIndex;
        public int avatarBorderIndex;

        /// <summary>Whether this person is an administrator of the server.</summary>
        public bool isAdministrator;

        /// <summary>The last line of the conversation; null if there is none.</summary>
        public ChatMsg? last;
    }
}

/// <summary>Mutes or unmutes somebody.</summary>
public sealed class MuteTO : ModelTO
{
    public long id;
    public bool isMuted;
}
