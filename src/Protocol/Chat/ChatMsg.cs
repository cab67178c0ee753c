namespace VL2.ServerApi;

/// <summary>A line that somebody says in a conversation. The server fills in when, and by whom.</summary>
[LeavesOutNulls]
public sealed class ChatMsg() : ChatTO(Chat.Type.OnMsg)
{
    /// <summary>How many letters somebody can say at once.</summary>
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

/// <summary>Kind of a chat message.</summary>
public enum ChatMessageType : byte
{
    Common = 0,
    System = 1,
    Admin = 2,
    Private = 3,
}

/// <summary>A line can't be said.</summary>
public sealed class ChatRefusal : ModelTO
{
    /// <summary>The line comes too fast after others: the game tries it again in a moment.</summary>
    public const string TooFast = "TooFast";

    /// <summary>The server can't keep it now, as on a full disk: the game tries it again later.</summary>
    public const string NotSaved = "NotSaved";

    // Whoever runs the server wants it so, or the other one isn't a friend any more, or the player isn't in that room or team.
    public const string Silenced = "Silenced", NotFriends = "NotFriends", Closed = "Closed", NoTeam = "NoTeam";

    /// <summary>The mark of the refused line.</summary>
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
