using Server.People;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Somebody wants to be a friend.</summary>
public sealed class FriendRequest : Letter
{
    public long from;

    public override void Open(Turn turn)
    {
        var friends = turn.person.friends;
        if (friends.Find(friend => friend.id == from) is { } known) known.connection |= FriendConnection.BtoA; // they have asked each other
        else if (!turn.person.muted.Contains(from) && friends.Count(friend => friend.connection == FriendConnection.BtoA) < Friendships.MostRequests)
            friends.Add(new() { id = from, connection = FriendConnection.BtoA });
    }
}
