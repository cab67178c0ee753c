using Server.Store;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Between two people. They can only talk as long as they are friends, but still read what they have said.</summary>
internal sealed class PrivateTalk(long one, long other, IChatLines lines, Friendships friendships)
    : LastingConversation(ChatRoomName.OfPair(one, other), lines)
{
    public override IEnumerable<long> listeners => [one, other];

    public override string? FindObstacle(long speaker) => friendships.AreFriends(one, other) ? null : ChatRefusal.NotFriends;
}
