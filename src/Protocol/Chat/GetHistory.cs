namespace VL2.ServerApi;

public sealed class GetHistory() : ChatTO(Chat.Type.GetHistory)
{
    public string? room;
    public int historyCount;
}
