namespace VL2.ServerApi;

public sealed class RoomsList : ChatTO
{
    public string[]? list;
}
