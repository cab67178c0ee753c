namespace VL2.ServerApi;

/// <summary>Direction of a friendship between the player (A) and another user (B).</summary>
public enum FriendConnection : byte
{
    None = 0,
    AtoB = 1,
    BtoA = 2,
    Both = 3,
}
