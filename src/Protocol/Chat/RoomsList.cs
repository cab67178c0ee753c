namespace VL2.ServerApi;

public sealed class GetRoomsList() : ChatTO(Chat.Type.GetRoomsList);

/// <summary>With whom somebody can talk alone.</summary>
public sealed class RoomsList() : ChatTO(Chat.Type.OnRoomsList)
{
    /// <summary>Where somebody has spoken last comes first.</summary>
    public Item[]? list;

    /// <summary>People whom the player doesn't want to hear, whether they are friends or not.</summary>
    public Item[]? muted;

    [LeavesOutNulls]
    public sealed class Item
    {
        /// <summary>The name of the conversation with them.</summary>
        public string? room;
        public long userId;
        public string? name;
        public bool premiumFlag;
        public int avatarIndex;
        public int avatarBorderIndex;

        /// <summary>Whether they look after the server.</summary>
        public bool isAdministrator;

        /// <summary>What was said last there, if anything was.</summary>
        public ChatMsg? last;
    }
}

/// <summary>The player doesn't want to hear somebody any more, or does again.</summary>
public sealed class MuteTO : ModelTO
{
    public long id;
    public bool isMuted;
}
