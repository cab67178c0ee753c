namespace VL2.ServerApi;

public sealed class NotifySystemTO : NotifyTO
{
    public string? subjectRK;
    public string? bodyRK;
}
