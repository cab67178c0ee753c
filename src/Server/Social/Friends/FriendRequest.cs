using Server.People;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Somebody wants to be a friend.</summary>
public sealed class FriendRequest : Letter
{
    public long from;

    /// <summary>Whom they don't want to hear can't ask them either.</summary>
    public override void Open(Turn turn)
    {
        if (turn.person.muted.Contains(from)) return;
        var friends = turn.person.friends;
        if (friends.Find(friend => friend.id == from) is { } known) known.connection |= FriendConnection.BtoA; // they have asked each other
        else if (friends.Count(friend => friend.connection == FriendConnection.BtoA) < Friendships.MostRequests)
            friends.Add(new() { id = from, connection = FriendConnection.BtoA });
    }
}
