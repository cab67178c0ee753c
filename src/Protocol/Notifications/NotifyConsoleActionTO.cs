namespace VL2.ServerApi;

public sealed class NotifyConsoleActionTO() : NotifyTO(Chat.Type.OnNotifyConsoleAction)
{
    public string? action;
}
