namespace VL2.ServerApi;

/// <summary>Somebody asks the player into a room, to play there or to watch.</summary>
public sealed class NotifyGameRequestTO() : NotifyFriendTO(Chat.Type.OnNotifyGameRequest)
{
    public long roomId;

    /// <summary>Which kind of match it will be.</summary>
    public int matcher;

    /// <summary>Milliseconds in which it can be answered.</summary>
    public int timeLeft;
}
