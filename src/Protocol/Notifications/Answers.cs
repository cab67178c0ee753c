namespace VL2.ServerApi;

/// <summary>Base of the requests that act on a notification.</summary>
public abstract class NotifyRTO(Chat.Type type) : NotifyTO(type)
{
    public long reqId;
}

public sealed class NotifyReadRTO() : NotifyRTO(Chat.Type.DoNotifyRead);

public sealed class NotifyAcceptRTO() : NotifyRTO(Chat.Type.DoNotifyAccept);

public sealed class NotifyDeclineRTO() : NotifyRTO(Chat.Type.DoNotifyDecline);

public sealed class NotifyRemoveRTO() : NotifyRTO(Chat.Type.DoNotifyRemove);
