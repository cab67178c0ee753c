namespace VL2.ServerApi;

public sealed class NotifyFriendAcceptTO() : NotifyFriendTO(Chat.Type.OnNotifyFriendAccept);
