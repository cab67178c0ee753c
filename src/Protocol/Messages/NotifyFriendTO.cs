namespace VL2.ServerApi;

/// <summary>Base of notifications from another user.</summary>
public class NotifyFriendTO : NotifyTO
{
    public long senderId;
    public string? senderName;
}
