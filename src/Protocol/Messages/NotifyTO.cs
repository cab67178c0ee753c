namespace VL2.ServerApi;

/// <summary>Base of notifications.</summary>
public class NotifyTO : ChatTO
{
    public long id;
}
