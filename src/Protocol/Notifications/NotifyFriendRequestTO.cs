namespace VL2.ServerApi;

public sealed class NotifyFriendRequestTO() : NotifyFriendTO(Chat.Type.OnNotifyFriendRequest);
