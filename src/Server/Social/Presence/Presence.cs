using System.Collections.Concurrent;
using System.Globalization;
using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Who has the game open, and what they do there. Friends hear of each change at once, so nobody has to ask for it. Those who play at somebody's home
/// know each other, so there all hear it.
/// </summary>
public sealed class Presence : IHearing
{
    private readonly GameServer server;
    private readonly ConcurrentDictionary<long, Doing> present = new();

    /// <summary>All friends hear each of them.</summary>
    private readonly LatestWishes wishes = new(TimeProvider.System, perSecond: 1, atOnce: 1);

    internal Presence(GameServer server) => this.server = server;

    public OnlineState Get(long person) => present.TryGetValue(person, out var doing) ? doing.state : OnlineState.Offline;

    internal IEnumerable<long> GetAll() => present.Keys;

    /// <summary>The room in which they wait and where a seat is free; 0 if there is none.</summary>
    public long GetRoom(long person) => present.GetValueOrDefault(person).room;

    /// <summary>What somebody does who has the game open. For all others it says nothing.</summary>
    public void Set(long person, OnlineState state) => Change(person, doing => doing with { state = state });

    /// <param name="room">0 when they have left it, or no seat is free any more.</param>
    public void SetRoom(long person, long room) => Change(person, doing => doing with { room = room });

    /// <summary>Games know what their players do on their own. What the server leads, it knows better.</summary>
    void IHearing.Listen(HearingTable table) => table.Add<ChatSetState>(MessageName.SetState, (speaker, wish) =>
    {
        if ((OnlineState)wish.state is OnlineState.Online or OnlineState.OnlineAndAway or OnlineState.OnlineAndBusy)
            wishes.Do(speaker.person, () => Follow(speaker.person, (OnlineState)wish.state));
    });

    /// <summary>They have opened the game.</summary>
    internal void Enter(long person, OnlineState state)
    {
        if (present.TryAdd(person, new(state, 0))) TellFriends(person);
    }

    /// <summary>They have closed it, or their line is lost.</summary>
    internal void Leave(long person)
    {
        if (present.TryRemove(person, out _)) TellFriends(person);
    }

    /// <summary>A friend hears what somebody does, or that they have gone: so it looks when one of them doesn't want to hear the other.</summary>
    internal void Show(long person, long friend, bool isVisible)
        => server.matches.Tell(friend, isVisible ? Describe(person, Get(person), GetRoom(person)) : Describe(person, OnlineState.Offline, room: 0));

    private void Follow(long person, OnlineState wish)
    {
        if (Get(person) != OnlineState.Playing) Set(person, wish);
    }

    private void Change(long person, Func<Doing, Doing> change)
    {
        while (present.TryGetValue(person, out var before))
        {
            var after = change(before);
            if (after == before) return;
            if (!present.TryUpdate(person, after, before)) continue; // something else has changed in this moment
            TellFriends(person);
            return;
        }
    }

    private void TellFriends(long person)
    {
        Message? news = null;
        foreach (var friend in FindFriends(person)) server.matches.Tell(friend, news ??= Describe(person, Get(person), GetRoom(person)));
    }

    /// <summary>Those who are there.</summary>
    private IEnumerable<long> FindFriends(long person)
    {
        if (server.isHome) return present.Keys.Where(other => other != person && !server.friendships.HaveFallenOut(person, other));
        var friends = server.faces.Find(person)?.friends.Keys ?? Enumerable.Empty<long>();
        return friends.Where(friend => present.ContainsKey(friend) && server.friendships.AreClose(person, friend));
    }

    private static Message Describe(long person, OnlineState state, long room) => new(MessageName.OnStateList, JSON.Serialize(new ChatOnStateList
    {
        list = [new() { senderId = person, state = (byte)state, room = room == 0 ? null : room.ToString(CultureInfo.InvariantCulture) }],
    }));

    private readonly record struct Doing(OnlineState state, long room);
}
