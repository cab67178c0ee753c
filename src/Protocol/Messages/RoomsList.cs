namespace VL2.ServerApi;

public sealed class RoomsList() : ChatTO(Chat.Type.OnRoomsList)
{
    public string[]? list;
}
