namespace VL2.ServerApi;

public sealed class GetHistory : ChatTO
{
    public string? room;
    public int historyCount;
}
