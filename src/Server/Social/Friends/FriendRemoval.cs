using Server.People;

namespace Server.Social;

/// <summary>Somebody doesn't want to be a friend, or no longer.</summary>
public sealed class FriendRemoval : Letter
{
    public long from;

    public override void Open(Turn turn) => turn.person.friends.RemoveAll(friend => friend.id == from);
}
