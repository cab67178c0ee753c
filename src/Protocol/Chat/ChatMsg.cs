namespace VL2.ServerApi;

/// <summary>A line that somebody says in a conversation. The server fills in when, and by whom.</summary>
[LeavesOutNulls]
public sealed class ChatMsg() : ChatTO(Chat.Type.OnMsg)
{
    /// <summary>Nobody says more at once.</summary>
    public const int LongestText = 300;

    /// <summary>A <see cref="ChatMessageType"/>.</summary>
    public byte messageType;

    /// <summary>In seconds since 1970.</summary>
    public long ts;

    /// <summary>The name of the conversation: see <see cref="ChatRoomName"/>.</summary>
    public string? room;
    public long senderId;
    public string? sender;
    public string? msg;

    /// <summary>Later lines have higher ones.</summary>
    public long number;

    /// <summary>Made by the game of the sender. By it that finds its own line again, and the server notices one that comes twice.</summary>
    public long mark;

    // How the sender looks.
    public bool premiumFlag;
    public int avatarIndex;
    public int avatarBorderIndex;
}
