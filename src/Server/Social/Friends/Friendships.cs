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
    internal const int Most = 200;

    /// <summary>The maximum number of unanswered requests to a player.</summary>
    internal const int MostRequests = 50;

    /// <summary>After this many unopened letters from the same network address, a player gets no more friend requests from there.</summary>
    private const int MostOfOneAddress = 20;

    /// <summary>After this many unopened letters from the same sender, a player gets no more friend requests from that sender.</summary>
    private const int MostUnopened = 4;

    /// <summary>The maximum number of friend requests from one player to another within a few minutes.</summary>
    private const int MostQuestions = 3;

    private readonly Faces faces;
    private readonly RecentCounts<(long from, long to)> questions;

    internal Friendships(Faces faces, TimeProvider clock) => (this.faces, questions) = (faces, new(clock, seconds: 600));

    /// <summary>Whether two players are friends: both have accepted this, and neither has ended it or left the server.</summary>
    public bool AreFriends(long a, long b)
        => faces.Find(a) is { hasLeft: false } one && one.isFriendOf(b) && faces.Find(b) is { hasLeft: false } other && other.isFriendOf(a);

    /// <summary>Whether two players are friends, and neither has muted the other.</summary>
    public bool AreClose(long a, long b) => AreFriends(a, b) && !HaveFallenOut(a, b);

    /// <summary>Whether one of two players has muted the other.</summary>
    public bool HaveFallenOut(long a, long b) => IsMuted(a, by: b) || IsMuted(b, by: a);

    internal bool IsMuted(long person, long by) => faces.Find(by)?.muted.Contains(person) == true;

    /// <summary>Sends a friend request, or accepts one.</summary>
    public static void Add(Turn turn, long id)
    {
        var friends = turn.person.friends;
        if (id == turn.person.id || turn.server.faces.Find(id) is not { hasLeft: false })
            throw new Refusal(ErrorCode.NOT_FOUND, "There is nobody with this number", ErrorKey.NoPlayer);
        if (turn.server.people.CountLetters(id, sender => sender == turn.person.id).GetBlocking() >= MostUnopened)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "They have to open earlier letters first", ErrorKey.TooManyLetters);
        var friend = friends.Find(friend => friend.id == id);
        if (friend?.connection is FriendConnection.AtoB or FriendConnection.Both) return;
        if (friends.Count(friend => friend.connection != FriendConnection.BtoA) >= Most)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody has so many friends", ErrorKey.TooManyFriends);
        if (friend == null)
        {
            if (IsBoxFull(turn, id)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Too many letters wait for them", ErrorKey.TooManyLetters);
            turn.server.friendships.CheckPatience(turn.person.id, id);
            friends.Add(new() { id = id, connection = FriendConnection.AtoB });
            turn.Send(id, new FriendRequest { from = turn.person.id });
        }
        else
        {
            friend.connection = FriendConnection.Both;
            turn.Send(id, new FriendAcceptance { from = turn.person.id });
        }
    }

    /// <summary>Throws if a player sends too many requests to the same person in a short time.</summary>
    private void CheckPatience(long from, long to)
    {
        lock (questions)
            if (questions.Add((from, to)) > MostQuestions - 1)
                throw new Refusal(ErrorCode.NOT_AVAILABLE, "They have been asked often enough", ErrorKey.AskedTooOften);
    }

    private static bool IsBoxFull(Turn turn, long id)
    {
        var (people, matches) = (turn.server.people, turn.server.matches);
        var address = matches.GetAddress(turn.person.id);
        return people.CountLetters(id).GetBlocking() >= MostRequests
            || people.CountLetters(id, sender => matches.GetAddress(sender) == address).GetBlocking() >= MostOfOneAddress;
    }

    /// <summary>Ends a friendship, withdraws a request, or declines one.</summary>
    public static void Remove(Turn turn, long id)
    {
        if (turn.person.friends.RemoveAll(friend => friend.id == id) > 0) turn.SendAnyway(id, new FriendRemoval { from = turn.person.id });
    }

    /// <summary>Ends all friendships of a player who deletes their account.</summary>
    internal static void RemoveAll(Turn turn)
    {
        foreach (var friend in turn.person.friends) turn.SendAnyway(friend.id, new FriendRemoval { from = turn.person.id });
        turn.person.friends.Clear();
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
    public override void Open(Turn turn)
    {
        if (turn.person.muted.Contains(from)) return;
        var friends = turn.person.friends;
        if (friends.Find(friend => friend.id == from) is { } known)
        {
            if (known.connection == FriendConnection.Both) turn.TrySend(from, new FriendAcceptance { from = turn.person.id }); // a removal got lost
            known.connection |= FriendConnection.BtoA; // friends if both have asked
        }
        else
        {
            var waiting = friends.FindAll(friend => friend.connection == FriendConnection.BtoA);
            if (waiting.Count >= Friendships.MostRequests) Friendships.Remove(turn, waiting[0].id); // the oldest request makes room for the new one
            friends.Add(new() { id = from, connection = FriendConnection.BtoA });
        }
    }
}

/// <summary>Accepts a friend request.</summary>
public sealed class FriendAcceptance : Letter
{
    public long from;

    /// <summary>Does nothing if the request was withdrawn meanwhile.</summary>
    public override void Open(Turn turn)
    {
        if (turn.person.friends.Find(friend => friend.id == from) is { } asked) asked.connection = FriendConnection.Both;
    }
}

/// <summary>Ends a friendship, or a request for one.</summary>
public sealed class FriendRemoval : Letter
{
    public long from;

    public override void Open(Turn turn) => turn.person.friends.RemoveAll(friend => friend.id == from);
}
