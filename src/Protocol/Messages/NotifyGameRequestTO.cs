namespace VL2.ServerApi;

public sealed class NotifyGameRequestTO : NotifyFriendTO
{
    public long roomId;
    public int matcher;
}
