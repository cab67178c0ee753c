namespace VL2.ServerApi;

public sealed class NotifyGameRequestTO() : NotifyFriendTO(Chat.Type.OnNotifyGameRequest)
{
    public long roomId;
    public int matcher;
}
