namespace VL2.ServerApi;

/// <summary>Base of notifications from another user.</summary>
public abstract class NotifyFriendTO(Chat.Type type) : NotifyTO(type)
{
    public long senderId;
    public string? senderName;
    public int senderAvatar;
    public int senderBorder;
}

public sealed class NotifyFriendRequestTO() : NotifyFriendTO(Chat.Type.OnNotifyFriendRequest);

public sealed class NotifyFriendAcceptTO() : NotifyFriendTO(Chat.Type.OnNotifyFriendAccept);

public sealed class NotifyFriendDeclineTO() : NotifyFriendTO(Chat.Type.OnNotifyFriendDecline);
