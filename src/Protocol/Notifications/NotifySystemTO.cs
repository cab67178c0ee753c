namespace VL2.ServerApi;

public sealed class NotifySystemTO() : NotifyTO(Chat.Type.OnNotifyBase)
{
    public string? subjectRK;
    public string? bodyRK;
}
