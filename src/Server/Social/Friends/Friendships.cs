using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Knows who is a friend of whom. Each of two friends has an entry for the other in their own document, so a change by one is sent to the other as a
/// letter.
/// </summary>
public sealed class Friendships
{
    /// <summary>The maximum number of a player's friends and sent requests together.</summary>
    internal const int MaxFriends = 200;

    /// <summary>The maximum number of unanswered requests to a player.</summary>
    internal const int MaxRequests = 50;

    /// <summary>After this many unopened letters from the same network address, a player gets no more friend requests from there.</summary>
    private const int MaxPerAddress = 20;

    /// <summary>After this many unopened letters from the same sender, a player gets no more friend requests from that sender.</summary>
    private const int MaxUnopened = 4;

    /// <summary>The maximum number of friend requests from one player to another within a few minutes.</summary>
    private const int MaxRepeatedRequests = 3;

    private readonly PlayerSummaries playerSummaries;
    private readonly RecentCounts<(long from, long to)> questions;

    internal Friendships(PlayerSummaries playerSummaries, TimeProvider clock)
        => (this.playerSummaries, questions) = (playerSummaries, new(clock, seconds: 600));

    /// <summary>Whether two players are friends: both have accepted this, and neither has ended it or left the server.</summary>
    public bool AreFriends(long a, long b)
        => playerSummaries.Find(a) is { hasLeft: false } one && one.IsFriendOf(b)
            && playerSummaries.Find(b) is { hasLeft: false } other && other.IsFriendOf(a);

    /// <summary>Whether two players are friends, and neither has muted the other.</summary>
    public bool AreUnmutedFriends(long a, long b) => AreFriends(a, b) && !IsMutedEitherWay(a, b);

    /// <summary>Whether one of two players has muted the other.</summary>
    public bool IsMutedEitherWay(long a, long b) => IsMuted(a, by: b) || IsMuted(b, by: a);

    internal bool IsMuted(long person, long by) => playerSummaries.Find(by)?.muted.Contains(person) == true;

    /// <summary>Sends a friend request, or accepts one.</summary>
    public static void Add(CallContext context, long id)
    {
        var friends = context.person.friends;
        if (id == context.person.id || context.server.playerSummaries.Find(id) is not { hasLeft: false })
            throw new RefusedException(ErrorCode.NOT_FOUND, "There is no player with this number", ErrorKey.NoPlayer);
        if (context.server.players.CountLetters(id, sender => sender == context.person.id).GetBlocking() >= MaxUnopened)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The other player hasn't opened earlier letters yet", ErrorKey.TooManyLetters);
        var friend = friends.Find(friend => friend.id == id);
        if (friend?.connection is FriendConnection.AtoB or FriendConnection.Both) return;
        if (friends.Count(friend => friend.connection != FriendConnection.BtoA) >= MaxFriends)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player has too many friends", ErrorKey.TooManyFriends);
        if (friend == null)
        {
            if (IsBoxFull(context, id))
                throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Too many unopened letters wait for the other player", ErrorKey.TooManyLetters);
            context.server.friendships.CheckRepeatedRequests(context.person.id, id);
            friends.Add(new() { id = id, connection = FriendConnection.AtoB });
            context.Send(id, new FriendRequest { from = context.person.id });
        }
        else
        {
            friend.connection = FriendConnection.Both;
            context.Send(id, new FriendAcceptance { from = context.person.id });
        }
    }

    /// <summary>Throws if a player sends too many requests to the same person in a short time.</summary>
    private void CheckRepeatedRequests(long from, long to)
    {
        lock (questions)
            if (questions.Add((from, to)) > MaxRepeatedRequests - 1)
                throw new RefusedException(ErrorCode.NOT_AVAILABLE,
                    "The player has sent too many requests to the same person", ErrorKey.AskedTooOften);
    }

    private static bool IsBoxFull(CallContext context, long id)
    {
        var (players, matches) = (context.server.players, context.server.matches);
        var address = matches.GetAddress(context.person.id);
        return players.CountLetters(id).GetBlocking() >= MaxRequests
            || players.CountLetters(id, sender => matches.GetAddress(sender) == address).GetBlocking() >= MaxPerAddress;
    }

    /// <summary>Ends a friendship, withdraws a request, or declines one.</summary>
    public static void Remove(CallContext context, long id)
    {
        if (context.person.friends.RemoveAll(friend => friend.id == id) > 0) context.SendAnyway(id, new FriendRemoval { from = context.person.id });
    }

    /// <summary>Ends all friendships of a player who deletes their account.</summary>
    internal static void RemoveAll(CallContext context)
    {
        foreach (var friend in context.person.friends) context.SendAnyway(friend.id, new FriendRemoval { from = context.person.id });
        context.person.friends.Clear();
    }
}

/// <summary>An entry in a player's document for a friend, or for the other side of a friend request.</summary>
public sealed class Friend
{
    public long id;

    /// <summary>Which of the two players want to be friends.</summary>
    public FriendConnection connection;
}

public sealed class FriendRequest : Letter
{
    public long from;

    /// <summary>Requests from muted players are ignored.</summary>
    public override void Open(CallContext context)
    {
        if (context.person.muted.Contains(from)) return;
        var friends = context.person.friends;
        if (friends.Find(friend => friend.id == from) is { } known)
        {
            if (known.connection == FriendConnection.Both) // a removal got lost
                context.TrySend(from, new FriendAcceptance { from = context.person.id });
            known.connection |= FriendConnection.BtoA; // friends if both have asked
        }
        else
        {
            var waiting = friends.FindAll(friend => friend.connection == FriendConnection.BtoA);
            if (waiting.Count >= Friendships.MaxRequests) Friendships.Remove(context, waiting[0].id); // the oldest request makes room for the new one
            friends.Add(new() { id = from, connection = FriendConnection.BtoA });
        }
    }
}

/// <summary>Accepts a friend request.</summary>
public sealed class FriendAcceptance : Letter
{
    public long from;

    /// <summary>Does nothing if the request was withdrawn meanwhile.</summary>
    public override void Open(CallContext context)
    {
        if (context.person.friends.Find(friend => friend.id == from) is { } asked) asked.connection = FriendConnection.Both;
    }
}

/// <summary>Ends a friendship, or a request for one.</summary>
public sealed class FriendRemoval : Letter
{
    public long from;

    public override void Open(CallContext context) => context.person.friends.RemoveAll(friend => friend.id == from);
}
