namespace VL2.ServerApi;

public sealed class GetRoomsList() : ChatTO(Chat.Type.GetRoomsList);
