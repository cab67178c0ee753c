namespace VL2.ServerApi;

/// <summary>Base of the requests that act on a notification.</summary>
public abstract class NotifyRTO(Chat.Type type) : NotifyTO(type)
{
    public long reqId;
}
