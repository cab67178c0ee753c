using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Who is a friend of whom. Each has the other in their own document, so whatever one of them does goes to the other as a letter. Letters that
/// cross on the way lead to the same end for both.
/// </summary>
public sealed class Friendships
{
    /// <summary>How many friends somebody can have or ask.</summary>
    internal const int Most = 200;

    /// <summary>How many people can ask somebody who doesn't answer.</summary>
    internal const int MostRequests = 50;

    /// <summary>How many letters from one address can wait for somebody who is away. Then others can still ask them.</summary>
    private const int MostOfOneAddress = 20;

    /// <summary>How many letters of one person can wait for another: whoever asks, takes it back and asks again fills nobody's letter box.</summary>
    private const int MostUnopened = 4;

    /// <summary>How often somebody can ask the same person who says no, or whom they ask for fun. After some minutes they can try it again.</summary>
    private const int MostQuestions = 3;

    private readonly Faces faces;
    private readonly RecentCounts<(long from, long to)> questions;

    internal Friendships(Faces faces, TimeProvider clock) => (this.faces, questions) = (faces, new(clock, seconds: 600));

    /// <summary>Whether both have wanted it, and still do.</summary>
    public bool AreFriends(long a, long b)
        => faces.Find(a) is { hasLeft: false } one && one.isFriendOf(b) && faces.Find(b) is { hasLeft: false } other && other.isFriendOf(a);

    /// <summary>
    /// Whether two are friends who want to hear each other. Only they see what the other does, and can follow them without being asked.
    /// </summary>
    public bool AreClose(long a, long b) => AreFriends(a, b) && !HaveFallenOut(a, b);

    /// <summary>Whether one of them doesn't want to hear the other.</summary>
    public bool HaveFallenOut(long a, long b) => IsMuted(a, by: b) || IsMuted(b, by: a);

    internal bool IsMuted(long person, long by) => faces.Find(by)?.muted.Contains(person) == true;

    /// <summary>Asks somebody, or says yes to them.</summary>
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

    /// <summary>Refuses if somebody asks too often. The other hears of each question at once, wherever they are in the game.</summary>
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

    /// <summary>
    /// Ends a friendship, takes a question back, or says no to one. That never depends on the other: whose letter box is full just doesn't see them
    /// any more.
    /// </summary>
    public static void Remove(Turn turn, long id)
    {
        if (turn.person.friends.RemoveAll(friend => friend.id == id) > 0) turn.TrySend(id, new FriendRemoval { from = turn.person.id });
    }

    /// <summary>Ends all friendships of somebody who wants to be forgotten.</summary>
    internal static void RemoveAll(Turn turn)
    {
        foreach (var friend in turn.person.friends) turn.TrySend(friend.id, new FriendRemoval { from = turn.person.id });
        turn.person.friends.Clear();
    }
}

/// <summary>Somebody with whom a person is friends, or will be if both want it. Both have the other in their documents.</summary>
public sealed class Friend
{
    public long id;

    /// <summary>Which of the two have wanted it.</summary>
    public FriendConnection connection;
}

/// <summary>Somebody wants to be a friend.</summary>
public sealed class FriendRequest : Letter
{
    public long from;

    /// <summary>People whom they don't want to hear can't ask them either.</summary>
    public override void Open(Turn turn)
    {
        if (turn.person.muted.Contains(from)) return;
        var friends = turn.person.friends;
        if (friends.Find(friend => friend.id == from) is { } known) known.connection |= FriendConnection.BtoA; // they have asked each other
        else
        {
            var waiting = friends.FindAll(friend => friend.connection == FriendConnection.BtoA);
            if (waiting.Count >= Friendships.MostRequests) Friendships.Remove(turn, waiting[0].id); // those who ask now are likelier to be there
            friends.Add(new() { id = from, connection = FriendConnection.BtoA });
        }
    }
}

/// <summary>Somebody says yes to the question whether they will be a friend.</summary>
public sealed class FriendAcceptance : Letter
{
    public long from;

    /// <summary>Whoever has taken the question back meanwhile isn't a friend.</summary>
    public override void Open(Turn turn)
    {
        if (turn.person.friends.Find(friend => friend.id == from) is { } asked) asked.connection = FriendConnection.Both;
    }
}

/// <summary>Somebody doesn't want to be a friend, or no longer.</summary>
public sealed class FriendRemoval : Letter
{
    public long from;

    public override void Open(Turn turn) => turn.person.friends.RemoveAll(friend => friend.id == from);
}
