using System.Globalization;
using VL2.Database.Map;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>All conversations of the player that the game knows, and with whom they can talk.</summary>
public sealed class Conversations
{
    /// <summary>The most lines in all conversations, each of which counts as one more. Only a server that means harm says so much.</summary>
    private const int MostLines = 10_000;

    private readonly Dictionary<string, Conversation> all = [];

    /// <summary>Conversations with friends whom the player wants to hear. Where somebody has spoken last comes first.</summary>
    public IEnumerable<Conversation> friends
        => all.Values.Where(talk => !talk.isClosed && IsHeard(talk)).OrderByDescending(talk => talk.newest?.ts);

    /// <summary>Conversations with those who are in the same room for matches. Members of a team there can also talk among themselves.</summary>
    public IEnumerable<Conversation> here
    {
        get
        {
            if (CustomGameManager.GetRoom() is not { } room) yield break;
            var number = long.Parse(room.id, CultureInfo.InvariantCulture);
            yield return Get(ChatRoomName.OfRoom(number));
            if (room.matchingResult.mode != Mode.COOP || Array.Find(room.slots, slot => slot.user.id == room.userId) is not { info.team: var team })
                yield break;
            var hasMates = room.slots.Count(slot => slot.user.id > 0 && slot.info.team == team) > 1;
            if (hasMates) yield return Get(ChatRoomName.OfTeam(number, (int)team));
        }
    }

    /// <summary>
    /// All conversations but that of everybody: those in the player's room, and then those with one friend or neighbour each. What former friends
    /// have said can be read until the game ends.
    /// </summary>
    public IEnumerable<Conversation> own => here.Concat(friends.Concat(NeighbourWords.ReadAll())
        .Concat(all.Values.Where(talk => talk is { isClosed: true, last: not null } && IsHeard(talk))).OrderByDescending(talk => talk.newest?.ts));

    /// <summary>Whether there is anybody to whom the player can say something.</summary>
    public bool hasCompany => friends.Any() || here.Any();

    /// <summary>The people whom the player doesn't want to hear.</summary>
    public RoomsList.Item[] muted { get; private set; } = [];

    /// <summary>
    /// How much others have said to the player since they have last looked. What was said in rooms that the player has left can't be read any more.
    /// </summary>
    public int unreadCount => own.Sum(talk => talk.unreadCount);

    /// <summary>Whether it is more than the game can keep.</summary>
    internal bool isTooMuch => all.Values.Sum(talk => 1 + talk.lines.Count) > MostLines;

    public bool IsMuted(long person) => Array.Exists(muted, silent => silent.userId == person);

    public Conversation Get(string room)
    {
        if (ChatRoomName.IsOfNeighbour(room)) return NeighbourWords.Read(room);
        if (!all.TryGetValue(room, out var talk)) all.Add(room, talk = new(room));
        return talk;
    }

    /// <summary>Notes with whom the player can talk, and who isn't their friend any more.</summary>
    internal void Take(RoomsList list)
    {
        muted = list.muted ?? [];
        foreach (var talk in all.Values) talk.isClosed = talk.companion is { } other && HasParted(other.userId);
        foreach (var friend in list.list ?? [])
            if (friend.room is { } room) (Get(room).companion, Get(room).isClosed) = (friend, false);
    }

    /// <summary>Forgets what somebody has said whom the player doesn't want to hear any more.</summary>
    internal void Forget(long person)
    {
        foreach (var talk in all.Values) talk.Forget(person);
    }

    internal void Clear() => all.Clear();

    /// <summary>
    /// Whether somebody isn't the player's friend any more. The server's list alone doesn't tell: it leaves out old conversations of those who have
    /// very many.
    /// </summary>
    private static bool HasParted(long person)
        => FriendsManager.Find(person) is not { isFriend: true } && !SocialUtils.player.sharedData.isAdministrator;

    /// <summary>Whether it is a conversation with one other, whom the player wants to hear.</summary>
    private bool IsHeard(Conversation talk) => talk.companion is { } other && !IsMuted(other.userId);
}
