namespace VL2.ServerApi;

/// <summary>Kind of a chat message.</summary>
public enum ChatMessageType : byte
{
    Common = 0,
    System = 1,
    Admin = 2,
    Private = 3,
}
