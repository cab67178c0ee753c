namespace VL2.ServerApi;

public sealed class NotifyFriendDeclineTO() : NotifyFriendTO(Chat.Type.OnNotifyFriendDecline);
