namespace VL2.ServerApi;

public sealed class NotifySpectatorInviteTO() : NotifyFriendTO(Chat.Type.OnNotifySpectatorInvite)
{
    public long roomId;
}
