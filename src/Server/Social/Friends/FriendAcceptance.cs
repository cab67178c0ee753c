using Server.People;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Somebody says yes.</summary>
public sealed class FriendAcceptance : Letter
{
    public long from;

    /// <summary>Whoever has taken the question back meanwhile isn't a friend.</summary>
    public override void Open(Turn turn)
    {
        if (turn.person.friends.Find(friend => friend.id == from) is { } asked) asked.connection = FriendConnection.Both;
    }
}
