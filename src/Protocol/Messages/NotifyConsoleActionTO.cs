namespace VL2.ServerApi;

public sealed class NotifyConsoleActionTO : NotifyTO
{
    public string? action;
}
