namespace VL2.ServerApi;

public sealed class NotifySpectatorInviteTO : NotifyFriendTO
{
    public long roomId;
}
