namespace VL2.ServerApi;

/// <summary>A line in a chat. The server fills in the time and the sender.</summary>
[LeavesOutNulls]
public sealed class ChatMsg() : ChatTO(Chat.Type.OnMsg)
{
    /// <summary>The maximum length of a line in characters.</summary>
    public const int LongestText = 300;

    /// <summary>A <see cref="ChatMessageType"/>.</summary>
    public byte messageType;

    /// <summary>The time of the line, in seconds since 1970.</summary>
    public long ts;

    /// <summary>The name of the conversation: see <see cref="ChatRoomName"/>.</summary>
    public string? room;
    public long senderId;
    public string? sender;
    public string? msg;

    /// <summary>Later lines of a conversation have higher numbers.</summary>
    public long number;

    /// <summary>An id from the sender's game. The game recognises its own line by it, and the server detects lines that come twice.</summary>
    public long mark;

    // How the sender looks.
    public bool premiumFlag;
    public int avatarIndex;
    public int avatarBorderIndex;
}

public enum ChatMessageType : byte
{
    Common = 0,
    System = 1,
    Admin = 2,
    Private = 3,
}

/// <summary>Sent when the server refuses a line.</summary>
public sealed class ChatRefusal : ModelTO
{
    /// <summary>Too many lines were sent lately, by the player or in the public chat. The client sends this line again in a moment.</summary>
    public const string TooFast = "TooFast";

    /// <summary>The server can't save the line now, for example because its disk is full. The client sends it again later.</summary>
    public const string NotSaved = "NotSaved";

    // In this order: the server's owner has silenced the player, the two people aren't friends, or the player isn't in that room or in that team.
    public const string Silenced = "Silenced", NotFriends = "NotFriends", Closed = "Closed", NoTeam = "NoTeam";

    /// <summary>The <see cref="ChatMsg.mark"/> of the refused line.</summary>
    public long mark;

    /// <summary>One of the reasons above.</summary>
    public string? reason;
}

public sealed class ChatMsgVoice() : ChatTO(Chat.Type.OnVoiceChat)
{
    public string? room;
    public long senderId;
    public string? dataStr;
}
