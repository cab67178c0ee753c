namespace VL2.ServerApi;

/// <summary>Base of notifications.</summary>
public abstract class NotifyTO(Chat.Type type) : ChatTO(type)
{
    public long id;
}
