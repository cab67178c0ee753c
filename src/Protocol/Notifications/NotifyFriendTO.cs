namespace VL2.ServerApi;

/// <summary>Base of notifications from another user.</summary>
public abstract class NotifyFriendTO(Chat.Type type) : NotifyTO(type)
{
    public long senderId;
    public string? senderName;
    public int senderAvatar;
    public int senderBorder;
}
