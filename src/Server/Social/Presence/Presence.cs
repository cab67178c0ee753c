using System.Collections.Immutable;
using System.Globalization;
using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Knows who has the game open and what they do, and tells their friends of each change. On a server inside a player's game, all players count as
/// friends.
/// </summary>
public sealed class Presence : IMessageHandler
{
    private readonly GameServer server;
    private readonly PlayerLocations playerLocations;

    /// <summary>Limits how often clients can report what a player does, since all friends are told of each change.</summary>
    private readonly RequestDebouncer debouncer;

    internal Presence(GameServer server)
    {
        this.server = server;
        playerLocations = new(server.otherServers, OnChange);
        debouncer = new(server.clock, perSecond: 1, atOnce: 1);
    }

    /// <inheritdoc cref="PlayerLocations.Begin"/>
    internal void Begin() => playerLocations.Begin();

    /// <returns>Completes when friends have been told of all earlier changes.</returns>
    internal Task Finish() => playerLocations.Finish();

    /// <summary>Raised when a player has gone offline.</summary>
    internal event Action<long>? Left;

    public OnlineState Get(long person) => playerLocations.Find(person)?.state ?? OnlineState.Offline;

    internal IEnumerable<long> GetAll() => playerLocations.people;

    /// <summary>The id of the player's room if this friend can take a free seat there; otherwise 0.</summary>
    public long GetRoom(long person, long friend)
        => playerLocations.Find(person) is { } activity && activity.thrownOut?.Contains(friend) != true ? activity.room : 0;

    /// <inheritdoc cref="PlayerActivity.isInEarnest"/>
    internal bool IsInOfficialMatch(long person) => playerLocations.Find(person)?.isInEarnest == true;

    /// <summary>Whether a player has the game open at this server.</summary>
    internal bool IsConnectedHere(long person) => playerLocations.IsConnectedHere(person);

    /// <inheritdoc cref="PlayerLocations.FindServers"/>
    internal IEnumerable<int> FindServers(long person) => playerLocations.FindServers(person);

    /// <summary>Sets what a player does. Ignored if they don't have the game open.</summary>
    public void Set(long person, OnlineState state, bool isInOfficialMatch = false)
        => playerLocations.Change(person, activity => activity == null ? null : activity with { state = state, isInEarnest = isInOfficialMatch });

    /// <param name="room">The id of the player's room if friends can take a free seat there; otherwise 0.</param>
    /// <param name="thrownOut">The players whom the host has removed from the room; null for none.</param>
    public void SetRoom(long person, long room, ImmutableHashSet<long>? thrownOut = null)
        => playerLocations.Change(person, activity => activity == null ? null : activity with { room = room, thrownOut = thrownOut });

    /// <summary>Handles the states that clients report: online, away or busy. They are ignored while the player is in a match.</summary>
    void IMessageHandler.Listen(MessageHandlerTable table) => table.Add<ChatSetState>(MessageName.SetState, (sender, request) =>
    {
        if ((OnlineState)request.state is OnlineState.Online or OnlineState.OnlineAndAway or OnlineState.OnlineAndBusy)
            debouncer.Do(sender.person, () => Follow(sender.person, (OnlineState)request.state));
    });

    /// <summary>Called when a client of the player has connected.</summary>
    internal void Enter(long person, OnlineState state) => playerLocations.Change(person, activity => activity ?? new(state));

    /// <summary>Called when no client of the player is connected any more.</summary>
    internal void Leave(long person) => playerLocations.Change(person, _ => null);

    /// <summary>Tells a friend what a player does. If one of them has muted the other, the friend sees the player as offline.</summary>
    internal void Show(long person, long friend, bool isVisible)
        => server.matches.Send(friend,
            isVisible ? Describe(person, Get(person), GetRoom(person, friend)) : Describe(person, OnlineState.Offline, room: 0));

    private void Follow(long person, OnlineState state)
    {
        if (Get(person) != OnlineState.Playing) Set(person, state);
    }

    /// <summary>Tells friends what a player does now. Each server tells those who are connected to it.</summary>
    private void OnChange(long person)
    {
        if (Get(person) == OnlineState.Offline) Left?.Invoke(person);
        foreach (var friends in FindFriends(person).ToLookup(friend => GetRoom(person, friend)))
        {
            var message = Describe(person, Get(person), room: friends.Key);
            foreach (var friend in friends) server.matches.SendHere(friend, message);
        }
    }

    private IEnumerable<long> FindFriends(long person)
    {
        if (server.owner.isHome) return playerLocations.people.Where(other => other != person && !server.friendships.IsMutedEitherWay(person, other));
        var friends = server.playerSummaries.Find(person)?.friends.Keys ?? Enumerable.Empty<long>();
        return friends.Where(friend => playerLocations.IsConnectedHere(friend) && server.friendships.AreUnmutedFriends(person, friend));
    }

    private static Message Describe(long person, OnlineState state, long room) => new(MessageName.OnStateList, JSON.Serialize(new ChatOnStateList
    {
        list = [new() { senderId = person, state = (byte)state, room = room == 0 ? null : room.ToString(CultureInfo.InvariantCulture) }],
    }));
}
