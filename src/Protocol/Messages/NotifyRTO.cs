namespace VL2.ServerApi;

/// <summary>Base of the requests that act on a notification.</summary>
public class NotifyRTO : NotifyTO
{
    public long reqId;
}
