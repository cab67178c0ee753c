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
        else
        {
            var waiting = friends.FindAll(friend => friend.connection == FriendConnection.BtoA);
            if (waiting.Count >= Friendships.MostRequests) Friendships.Remove(turn, waiting[0].id); // who asks now is rather still there
            friends.Add(new() { id = from, connection = FriendConnection.BtoA });
        }
    }
}
