namespace VL2.ServerApi;

/// <summary>Request that sends the player's social friend ids to the server.</summary>
public sealed class FriendPushTO : ModelTO
{
    public int listType;
    public string[]? socialUserUids;
}
