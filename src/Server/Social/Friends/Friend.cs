using VL2.ServerApi;

namespace Server.Social;

/// <summary>Somebody with whom a person is friends, or will be if both want it. Both have the other in their documents.</summary>
public sealed class Friend
{
    public long id;

    /// <summary>Who of them has wanted it.</summary>
    public FriendConnection connection;
}
